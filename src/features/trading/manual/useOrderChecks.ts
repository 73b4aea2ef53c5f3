import { firstValueFrom } from 'rxjs';
import { useSSNCallback } from '@/features/identity';
import type { CreateOrderRequest } from '@/lib/trade/api/orderRequest';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { useManualTrade } from '../useManualTrade';

/** All that is checked before an order of the trade page. Whoever is answered false has been told why. */
export function useOrderChecks(): (request: CreateOrderRequest, orderType: ExchangeOrderType) => Promise<boolean> {
  const withNumber = useSSNCallback();
  const { onOrderCreatePrepare } = useManualTrade();
  return async (request, orderType) => {
    let hasNumber = false;
    withNumber(() => {
      hasNumber = true;
    });
    return hasNumber && firstValueFrom(onOrderCreatePrepare(request, orderType));
  };
}
