import { interval, map, NEVER, startWith, switchMap } from 'rxjs';
import { ErrorGenerate, UNREADABLE_ANSWER } from '@/lib/common/failure';
import { useAnswer } from '@/lib/common/streamHooks';
import type { CoinAddressInfo, DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { useApiKey } from '../account/useAccount';
import { useTradeAPI } from '../market/providerHooks';

/**
 * How often the address is read again (ms): a page can stay open for hours, while the exchange moves a coin to another
 * wallet.
 */
const GOOD_FOR = 5 * 60_000;

/**
 * Checks that the answer is for this coin, and has the memo that its chain needs. Coins sent to a wrong address, or
 * without the memo, are lost.
 */
function checked(answer: CoinAddressInfo, { currency, withdraw_memo }: DWCoinInfo): CoinAddressInfo {
  const isWhole = answer.currency === currency && answer.address && (answer.tag || !withdraw_memo);
  if (isWhole) return answer;
  throw ErrorGenerate.generateError(UNREADABLE_ANSWER, `No address for ${currency}`);
}

/**
 * The address where the signed-in user receives a coin on one chain, as the exchange gives it now. It is never stored:
 * coins sent to an old address, or to another user's, would be lost.
 */
export function useCoinAddress(coin: DWCoinInfo) {
  const api = useTradeAPI();
  const keyId = useApiKey()?.key_id;
  return useAnswer(`address ${keyId} ${coin.currency}`, () =>
    keyId
      ? interval(GOOD_FOR).pipe(
          startWith(0),
          switchMap(() => api.requestCoinAddress(coin.currency)),
          map((answer) => checked(answer, coin)),
        )
      : NEVER,
  );
}
