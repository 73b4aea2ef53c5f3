import { useStr } from '@/core/i18n/useTranslators';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { OrderParams } from '@/lib/trade/api/orderRequest';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { OrderCreator } from '../create/OrderCreator';
import { onCreateOrderSuccess } from '../useManualTrade';
import { tellOrderUnknown } from './tellOrderUnknown';
import { useOrderChecks } from './useOrderChecks';

/**
 * Checks and places an order, once, and tells the user how it went. Answers whether the form is done with it: also when
 * nobody knows whether there is an order, so that it isn't placed a second time.
 */
export function useCreateOrder({ baseDisplay, quote }: SymbolRecord, tradeAPI: TradeAPI) {
  const $st = useStr();
  const check = useOrderChecks();
  return async (params: OrderParams, orderType: ExchangeOrderType): Promise<boolean> => {
    let isUnknown = false;
    try {
      await OrderCreator.createOrder({
        params,
        orderType,
        baseDisplay,
        quote,
        tradeAPI,
        $st,
        successText: $st('manual_order_placed'),
        // The checks may ask the user something, so the progress sign, which blocks the page, only shows after them.
        prepareCreateOrder: async (request, type) => {
          const goesOn = await check(request, type);
          if (goesOn) ProgressHud.show();
          return goesOn;
        },
        onCreateOrderSuccess,
        onOutcomeUnknown: () => {
          isUnknown = true;
        },
      });
      return true;
    } catch {
      return isUnknown;
    } finally {
      ProgressHud.dismiss();
      if (isUnknown) tellOrderUnknown($st);
    }
  };
}
