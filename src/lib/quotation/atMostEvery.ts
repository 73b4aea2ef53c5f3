import { identity, type MonoTypeOperatorFunction, throttleTime } from 'rxjs';

/** Lets the first value through at once and then one every `interval` ms. The last one is never lost. */
export const atMostEvery = <T>(interval: number): MonoTypeOperatorFunction<T> =>
  interval > 0 ? throttleTime(interval, undefined, { leading: true, trailing: true }) : identity;
