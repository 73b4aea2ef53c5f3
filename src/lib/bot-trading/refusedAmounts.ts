import { BehaviorSubject } from 'rxjs';

/**
 * Counts how often the exchange has refused an investment as too little. The smallest investment moves with the price:
 * at each refusal, open forms ask for it again and show what would be enough.
 */
export const refusedAmounts = new BehaviorSubject(0);

export const noteRefusedAmount = (): void => refusedAmounts.next(refusedAmounts.value + 1);
