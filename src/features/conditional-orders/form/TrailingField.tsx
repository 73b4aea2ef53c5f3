import { TradeField } from '@/ui/inputs/TradeField';
import { conditionalIds } from '../testIds';

interface Props {
  title: string;
  value: string;
  /** In percent, for a press. */
  usual: readonly string[];
  error?: string;
  hint?: string;
  onChange: (percent: string) => void;
}

/** How far the price has to turn. */
export const TrailingField = ({ title, value, usual, onChange, ...notes }: Props) => (
  <TradeField
    {...notes}
    testID={conditionalIds.field('trailing')}
    label={`${title} (%)`}
    value={value}
    precision={1}
    tag={usual.map((percent) => `${percent}%`)}
    onSelectTagIndex={(index) => onChange(usual[index] ?? '')}
    onTextChanged={onChange}
  />
);
