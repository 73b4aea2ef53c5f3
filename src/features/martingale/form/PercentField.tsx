import { TradeField, type TradeFieldProps } from '@/ui/inputs/TradeField';
import { PercentSign } from './PercentSign';

/** A field for a percentage with up to two decimals. */
export const PercentField = (props: TradeFieldProps) => (
  <TradeField precision={2} renderSuffixView={() => <PercentSign />} {...props} />
);
