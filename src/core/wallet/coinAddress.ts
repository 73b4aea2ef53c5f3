import { ignoreElements, interval, map, startWith, switchMap, tap } from 'rxjs';
import { ErrorGenerate, UNREADABLE_ANSWER } from '@/lib/common/failure';
import { useAnswer } from '@/lib/common/streamHooks';
import type { CoinAddressInfo, DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { readTradingKey } from '../account/accountRefresh';
import { signedInUserId } from '../account/signedInUser';
import { useApiKey } from '../account/useAccount';
import { useTradeAPI } from '../market/providerHooks';

/**
 * How often the address is read again (ms): a page can stay open for hours, while the exchange moves a coin to another
 * wallet.
 */
const GOOD_FOR = 5 * 60_000;

/** Code of the failure for an account to which the exchange gives no trading key: it has no addresses. */
export const NO_TRADING_KEY = 'NO_TRADING_KEY';

/** Asks for the trading key that the account's record lacks. The address is asked for once the record has it. */
const findTradingKey = () =>
  readTradingKey(signedInUserId()).pipe(
    tap(({ key_id }) => {
      if (!key_id) throw ErrorGenerate.generateError(NO_TRADING_KEY, 'The account has no trading key');
    }),
    ignoreElements(),
  );

/** Checks that the answer has the memo that the coin's chain needs. Coins sent without it are lost. */
function checked(answer: CoinAddressInfo, { currency, withdraw_memo }: DWCoinInfo): CoinAddressInfo {
  if (answer.address && (answer.tag || !withdraw_memo)) return answer;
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
      : findTradingKey(),
  );
}
