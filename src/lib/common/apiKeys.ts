import { catchError, combineLatest, map, type Observable, of, switchMap, take } from 'rxjs';
import { getTradeDependencyInstance } from './dependency';
import { ErrorGenerate } from './failure';
import { requestData } from './request';
import { encryptWithRSAKey } from './rsa';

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

const PIECE = 245;
const SEPARATOR = '|||';
const NO_SUCH_KEY = -3;

const host = (): string => getTradeDependencyInstance().getRunTimeHost().TRADE_HOST;

function encryptInPieces(publicKey: string, text: string): string {
  const pieces = text.match(new RegExp(`[^]{1,${PIECE}}`, 'g')) ?? [];
  return pieces.map((piece) => encryptWithRSAKey(publicKey, piece)).join(SEPARATOR);
}

const post = <T>(path: string, token: string, body: object): Observable<T> =>
  requestData<T>('POST', host() + path, {
    headers: { Authorization: token, 'Content-Type': 'application/json;charset=UTF-8' },
    body,
  });

const accessToken = (): Observable<string> => getTradeDependencyInstance().getAccessToken().pipe(take(1));

/** Hands a key of another exchange to the service, encrypted; the app's own market needs none. */
export function uploadApiKeyInfo(apiKey: UploadedKey, ownMarket: string): Observable<UploadResult> {
  const { market, key, secret, extra, cloudKeyId = '' } = apiKey;
  if (market === ownMarket) return of({ result: !cloudKeyId, keyId: cloudKeyId, msg: '' });
  return combineLatest([accessToken(), getTradeDependencyInstance().getRSAPublicKey().pipe(take(1))]).pipe(
    switchMap(([token, publicKey]) => {
      if (!token || !publicKey) return of({ result: false, keyId: '' });
      const plain = [key, secret, ...(extra ? [extra] : [])].join(SEPARATOR);
      const body = { exchange: market, alias: '', secret: encryptInPieces(publicKey, plain) };
      return post<{ key_id: string }>('/key/save', token, body).pipe(
        map((answer) => ({ result: true, keyId: answer.key_id })),
      );
    }),
  );
}

/** True also when the service doesn't know the key any more. */
export const deleteKeyFromCloud = (keyId: string): Observable<boolean> =>
  accessToken().pipe(
    switchMap((token) => (token ? post('/key/delete', token, { key_id: keyId }).pipe(map(() => true)) : of(false))),
    catchError((error) => of(ErrorGenerate.formatterError(error).code === NO_SUCH_KEY)),
  );

export const getAllCloudApiKeyInfo = (): Observable<unknown[]> =>
  accessToken().pipe(
    switchMap((token) =>
      token ? requestData<unknown[]>('GET', `${host()}/key/get_all`, { headers: { Authorization: token } }) : of([]),
    ),
    catchError(() => of([])),
  );
