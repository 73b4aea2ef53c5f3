import { firstValueFrom } from 'rxjs';
import { useSSNCallback } from '@/features/identity';
import type { CreateOrderRequest } from '@/lib/trade/api/orderRequest';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { useManualTrade } from '../useManualTrade';

/**
 * Function that runs all checks before an order of the trade page. When it answers false, the user has been told why.
 */
export function useOrderChecks(
  options?: Parameters<typeof useManualTrade>[0],
): (request: CreateOrderRequest, orderType: ExchangeOrderType) => Promise<boolean> {
  const withNumber = useSSNCallback();
  const { onOrderCreatePrepare } = useManualTrade(options);
  return async (request, orderType) => {
    let hasNumber = false;
    withNumber(() => {
      hasNumber = true;
    });
    return hasNumber && firstValueFrom(onOrderCreatePrepare(request, orderType));
  };
}
