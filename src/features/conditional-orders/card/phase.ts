import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';

const MOST_MS = 60_000;

/** Times at which an order began to start or to end, as far as its card has seen them (ms). */
export interface Phase {
  preparing?: number;
  closing?: number;
}

export const NO_PHASE: Phase = {};

const { prepare, validate, lockCurrency, createOrder, checking, conditionLock } = OrderInnerStatus;
const { destroyOrder, unlockCurrency, canceled } = OrderInnerStatus;
const PREPARING: readonly unknown[] = [prepare, validate, lockCurrency];
const BEGUN: readonly unknown[] = [createOrder, checking, conditionLock];
const CLOSING: readonly unknown[] = [destroyOrder, unlockCurrency];

/** The phase after a new status. Each step starts the time anew, and an order that has ended is in no phase. */
export function nextPhase(phase: Phase, status: OrderInnerStatus | undefined, time: number): Phase {
  if (status === canceled) return NO_PHASE;
  if (PREPARING.includes(status)) return { ...phase, preparing: time };
  if (BEGUN.includes(status)) return { ...phase, preparing: undefined };
  return CLOSING.includes(status) ? { ...phase, closing: time } : phase;
}

export const isOverdue = ({ preparing, closing }: Phase, time: number): boolean =>
  [preparing, closing].some((since) => since !== undefined && time - since > MOST_MS);
