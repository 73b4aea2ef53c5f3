import { type MonoTypeOperatorFunction, tap } from 'rxjs';
import { ErrorGenerate, TradeHttpErrorCode } from './failure';
import { signInNumber } from './signIn';

/**
 * Lets values through while the given sign-in lasts, and fails afterwards, before anything is sent: an action that one
 * user has started must never go on with the next user's money.
 */
export const onlyDuring = <T>(signIn: number): MonoTypeOperatorFunction<T> =>
  tap(() => {
    if (signIn === signInNumber()) return;
    throw ErrorGenerate.generateError(TradeHttpErrorCode.TradeUnAuthorized, 'Its sign-in has ended');
  });
