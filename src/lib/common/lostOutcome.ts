import { type MonoTypeOperatorFunction, ReplaySubject, Subject, tap } from 'rxjs';
import { MINUTE } from './durations';
import { ErrorGenerate, isOutcomeUnknown, NO_ANSWER, type RequestFailure } from './failure';

/**
 * Emits when the answer to a change was lost. The change may have been carried out: orders, bots and balances are then
 * read again.
 */
export const outcomeLost = new Subject<void>();

/**
 * Emits when a bot was changed or an order was placed. The exchange may send no message about it, so orders and bots
 * are read again. Lists that are opened within a minute hear of it, too: the exchange may still be at work on it.
 */
export const changeMade = new ReplaySubject<void>(1, MINUTE);

/** Reports a lost answer through `outcomeLost`. Every call that changes something needs this operator. */
export const tellLostOutcome = <T>(): MonoTypeOperatorFunction<T> =>
  tap({
    error: (failure) => {
      if (isOutcomeUnknown(failure)) outcomeLost.next();
    },
  });

/** The failure that marks data from before a lost answer as old. */
export const lossOfAnswer = (): RequestFailure => ErrorGenerate.generateError(NO_ANSWER, 'lost answer to a change');
