import type { ReactNode } from 'react';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { MessageKey } from '@/locales/en';
import { useAmountEntry } from './AmountEntry';
import { PositionSheet } from './PositionSheet';

interface Props {
  coin: string;
  /** Decimals of the amount. */
  places: number;
  /** The least that the bot takes, if there is one and it is known. */
  least?: string;
  /** The most that the bot takes, where there is a bound. */
  quota?: string;
  /** Tells what the bot does with the money. */
  text: MessageKey;
  textValues?: Record<string, string>;
  /** Further choices below the amount. */
  children?: ReactNode;
  /** Called with an amount that the user has and the bot takes. */
  onAdd: (amount: string) => void;
}

/** Puts more of the user's money into a running bot. What differs between the bots is the least amount and the request. */
export function AddPositionSheet({ coin, places, least, quota, text, textValues, children, onAdd }: Props) {
  const available = useCoinBalance(coin)?.available;
  const most = available && quota ? SafeDecimal.min(available, quota).toString() : available;
  const entry = useAmountEntry({ coin, places, least, most });
  return (
    <PositionSheet title="fsa_order_operation_add_position" {...{ text, textValues, entry }} onConfirm={onAdd}>
      {children}
    </PositionSheet>
  );
}
