import { type MonoTypeOperatorFunction, Subject, tap } from 'rxjs';
import { ErrorGenerate, isOutcomeUnknown, NO_ANSWER, type RequestFailure } from './failure';

/**
 * Speaks when the answer to a change was lost. The change may have been carried out: whoever shows orders, bots or
 * balances reads them again.
 */
export const outcomeLost = new Subject<void>();

/** Belongs behind every call that changes something. */
export const tellLostOutcome = <T>(): MonoTypeOperatorFunction<T> =>
  tap({
    error: (failure) => {
      if (isOutcomeUnknown(failure)) outcomeLost.next();
    },
  });

/** Why what was known before a lost answer may be old. */
export const lossOfAnswer = (): RequestFailure => ErrorGenerate.generateError(NO_ANSWER, 'lost answer to a change');
