import type { BotCreateFormProps } from '@/features/bots';
import { GridTradingClassicManual } from './GridTradingClassicManual';
import { useGridFields } from './useGridFields';

/** Sets up a grid that begins with a sale, and earns the base coin. */
export default function GridTradingShort(props: BotCreateFormProps) {
  const [fields, change, changeAdvanced] = useGridFields(props.followOrder);
  return (
    <GridTradingClassicManual
      {...props}
      trend="short"
      fields={fields}
      onChange={change}
      onAdvancedChange={changeAdvanced}
    />
  );
}
