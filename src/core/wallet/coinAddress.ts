import { interval, map, NEVER, startWith, switchMap } from 'rxjs';
import { ErrorGenerate, UNREADABLE_ANSWER } from '@/lib/common/failure';
import { useAnswer } from '@/lib/common/streamHooks';
import type { CoinAddressInfo, DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { useApiKey } from '../account/useAccount';
import { useTradeAPI } from '../market/providerHooks';

/** A page can stay open for hours, while the exchange moves a coin to another wallet. */
const GOOD_FOR = 5 * 60_000;

/** What is sent to an address of another coin, or without the memo that its chain needs, is lost. */
function checked(answer: CoinAddressInfo, { currency, withdraw_memo }: DWCoinInfo): CoinAddressInfo {
  const isWhole = answer.currency === currency && answer.address && (answer.tag || !withdraw_memo);
  if (isWhole) return answer;
  throw ErrorGenerate.generateError(UNREADABLE_ANSWER, `No address for ${currency}`);
}

/**
 * Where the signed-in user gets a coin on one chain, as the exchange names it now. It is kept nowhere: an old address, or
 * another user's, would lose the coin.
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
