import { BehaviorSubject } from 'rxjs';

/**
 * Grows each time the exchange finds an investment too little. The least one moves with the price: open forms then ask
 * for it again, and show what would be enough.
 */
export const refusedAmounts = new BehaviorSubject(0);

export const noteRefusedAmount = (): void => refusedAmounts.next(refusedAmounts.value + 1);
