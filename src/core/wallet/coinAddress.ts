import { map, throwError } from 'rxjs';
import { ErrorGenerate, UNREADABLE_ANSWER } from '@/lib/common/failure';
import { useAnswer } from '@/lib/common/streamHooks';
import { useApiKey } from '../account/useAccount';
import { useTradeAPI } from '../market/providerHooks';

/**
 * Where the signed-in user gets a coin on one chain, as the exchange names it now. It is kept nowhere: an old address, or
 * another user's, would lose the coin.
 */
export function useCoinAddress(currency: string) {
  const api = useTradeAPI();
  const keyId = useApiKey()?.key_id;
  return useAnswer(`address ${keyId} ${currency}`, () => {
    const fail = (message: string) => ErrorGenerate.generateError(UNREADABLE_ANSWER, message);
    if (!keyId) return throwError(() => fail('Nobody is signed in'));
    return api.requestCoinAddress(currency).pipe(
      map((answer) => {
        if (answer.currency !== currency || !answer.address) throw fail('This is the address of another coin');
        return answer;
      }),
    );
  });
}
