import type { ReactNode } from 'react';
import type { MessageKey } from '@/locales/en';
import { useAmountEntry } from './AmountEntry';
import { PositionSheet } from './PositionSheet';

interface Props {
  coin: string;
  /** Decimals of the amount. */
  places: number;
  /** The most that can be taken out of the bot; absent while that isn't known. */
  most: string | undefined;
  least?: string;
  /** The amount has to be a multiple of this. */
  step?: string;
  /** Tells what the bot does to give the money back. */
  text: MessageKey;
  /** Further choices below the amount. */
  children?: ReactNode;
  onReduce: (amount: string) => void;
}

/** Gives part of a running bot's money back to its owner. */
export function ReducePositionSheet({ text, children, onReduce, ...limits }: Props) {
  const entry = useAmountEntry({
    ...limits,
    tooMuch: 'sr_order_reduce_position_max',
    missing: 'fsa_order_reduce_position_none_input',
  });
  return (
    <PositionSheet
      title="fsa_order_operation_reduce_position"
      action="release_this_bot"
      text={text}
      entry={entry}
      onConfirm={onReduce}
    >
      {children}
    </PositionSheet>
  );
}
