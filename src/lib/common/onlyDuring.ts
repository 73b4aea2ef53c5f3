import { type MonoTypeOperatorFunction, tap } from 'rxjs';
import { ErrorGenerate, TradeHttpErrorCode } from './failure';
import { signInNumber } from './signIn';

/**
 * Lets through what belongs to one sign-in as long as that lasts, and fails afterwards: what one user has begun never
 * goes on with the money of the next. Nothing has been sent then.
 */
export const onlyDuring = <T>(signIn: number): MonoTypeOperatorFunction<T> =>
  tap(() => {
    if (signIn === signInNumber()) return;
    throw ErrorGenerate.generateError(TradeHttpErrorCode.TradeUnAuthorized, 'Its sign-in has ended');
  });
