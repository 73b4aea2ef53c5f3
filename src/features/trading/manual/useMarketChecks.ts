import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { ExchangeOrderSide, ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { useOrderChecks } from './useOrderChecks';

/**
 * Function that runs the checks before a coin is bought, sold or converted, ahead of the question about it. When it
 * answers false, the user has been told why.
 */
export function useMarketChecks(): (symbol: SymbolRecord, isBuy: boolean, amount: string) => Promise<boolean> {
  const check = useOrderChecks({ inOneStep: true });
  return async ({ base, quote }, isBuy, amount) => {
    const type = ExchangeOrderType.market;
    const order = isBuy ? { side: ExchangeOrderSide.buy, spending: amount } : { side: ExchangeOrderSide.sell, amount };
    try {
      return await check({ marketParam: { base, quote, type, ...order } }, type);
    } finally {
      ProgressHud.dismiss();
    }
  };
}
