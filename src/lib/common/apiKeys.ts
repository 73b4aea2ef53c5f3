/*
 * Saves, deletes and lists the user's exchange keys at the trading service. An upload first
 * fetches the service's public key and encrypts the joined key texts with it, so they leave only
 * in that form. Expected failures become plain results, while an upload passes other errors on.
 */
import { catchError, map, type Observable, of, switchMap, take, throwError } from 'rxjs';
import { getTradeDependencyInstance } from './dependency';
import { ErrorGenerate, TradeHttpErrorCode } from './failure';
import { ObservableUtils } from './ObservableUtils';
import { encryptInPieces } from './rsa';

export interface UploadedKey {
  market: string;
  key: string;
  secret: string;
  extra?: string;
  cloudKeyId?: string;
}

export interface UploadResult {
  result: boolean;
  keyId: string;
  msg?: string;
}

const SEPARATOR = '|||';
const NO_SUCH_KEY = -3;

const codeOf = (error: unknown) => ErrorGenerate.formatterError(error).code;
/**
 * A function, so that the host is looked up at each call and not when the module loads.
 */
const host = (): string => getTradeDependencyInstance().getRunTimeHost().TRADE_HOST;

/** Sends the user's key of another exchange to the service, encrypted. The app's own market needs no key. */
export function uploadApiKeyInfo(apiKey: UploadedKey, ownMarket: string): Observable<UploadResult> {
  const { market, key, secret, extra, cloudKeyId = '' } = apiKey;
  // Ends here without a request. The result is true only if no `cloudKeyId` was given; a given one
  // comes back unchanged.
  if (market === ownMarket) return of({ result: !cloudKeyId, keyId: cloudKeyId, msg: '' });
  // Answers two cases: there is no public key, or the service reports `tokenUnAuthorized`.
  const notSent = of({ result: false, keyId: '' });
  return getTradeDependencyInstance()
    .getRSAPublicKey()
    .pipe(
      take(1),
      switchMap((publicKey) => {
        if (!publicKey) return notSent;
        const plain = [key, secret, ...(extra ? [extra] : [])].join(SEPARATOR);
        // 245 bytes is the most that a 2048-bit RSA key takes at once: 256 less 11 for the
        // padding.
        const body = { exchange: market, alias: '', secret: encryptInPieces(publicKey, plain, 245) };
        return ObservableUtils.post<{ key_id: string }>(`${host()}/key/save`, body, undefined, true).pipe(
          map((answer) => ({ result: true, keyId: answer.key_id })),
        );
      }),
      catchError((error) =>
        codeOf(error) === TradeHttpErrorCode.tokenUnAuthorized ? notSent : throwError(() => error),
      ),
    );
}

/** Deletes a key at the service. True also when the service no longer knows the key. */
export const deleteKeyFromCloud = (keyId: string): Observable<boolean> =>
  ObservableUtils.post(`${host()}/key/delete`, { key_id: keyId }, undefined, true).pipe(
    map(() => true),
    catchError((error) => of(codeOf(error) === NO_SUCH_KEY)),
  );

/**
 * A failure also gives an empty list, so an empty list does not prove that the user has no keys.
 */
export const getAllCloudApiKeyInfo = (): Observable<unknown[]> =>
  ObservableUtils.get<unknown[]>(`${host()}/key/get_all`, undefined, undefined, true).pipe(catchError(() => of([])));
