import { createContext, useContext } from 'react';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';

/** True on the page of somebody else's bot, which the user only follows. */
export const FromCopyTradeContext = createContext(false);

export const useFromCopyTrade = (): boolean => useContext(FromCopyTradeContext);

/** Whether the user can change or stop the bot that a page shows. */
export function useCanChange({ state }: BotOrder): boolean {
  return !useFromCopyTrade() && state === ExchangeOrderStatus.submitted;
}
