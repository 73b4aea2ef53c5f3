import { catchError, defer, from, map, type Observable, of, throwError, timeout } from 'rxjs';
import { isRecord } from '@/lib/common/isRecord';
import { requestCaptchaToken, solveTestPuzzle } from '@/platform/captcha';
import { readFingerPrint } from '@/platform/fingerprint';
import { AppConstants } from '../constants/AppConstants';
import { askPuzzle } from '../notices';
import { AppState } from '../store/AppState';

function parseRecord(text: string): Record<string, unknown> | undefined {
  try {
    const value: unknown = JSON.parse(text);
    return isRecord(value) ? value : undefined;
  } catch {
    return undefined;
  }
}

/** Shows the captcha that a verification step describes, and answers with the user's solution. */
export function requestCaptcha(captchaData: string): Observable<unknown> {
  const request = parseRecord(captchaData);
  if (!request) return throwError(() => `captchaData is wrong: ${captchaData}`);
  const lang = AppConstants.locale === 'zh-CN' ? 'zh_CN' : AppConstants.locale;
  const theme = AppState.store?.getState().theme.name ?? 'light';
  return defer(async () => solveTestPuzzle(request) ?? askPuzzle({ ...request, lang, theme }));
}

const CAPTCHA_LIMIT = 10_000;

/**
 * Asks for the token of an invisible captcha. Without a token the user still goes on, and the service decides by what
 * else it knows.
 */
export function requestReCaptcha(request: { siteKey: string; action: string }): Observable<{ captcha_token: string }> {
  const refused = 'Limited access';
  return defer(() => requestCaptchaToken(request.siteKey, request.action)).pipe(
    timeout(CAPTCHA_LIMIT),
    map((token) => token || refused),
    catchError(() => of(refused)),
    map((captcha_token) => ({ captcha_token })),
  );
}

/** Facts by which the risk checks of sign-in and withdrawals recognize this device. */
export const getFingerPrint = (userId?: string): Observable<Record<string, unknown>> =>
  from(readFingerPrint()).pipe(map((facts) => ({ ...facts, ...(userId && { user_id: userId }) })));
