import type { ThirdType } from '@/core/account/accountInfo';
import { VerifyStatusType } from '@/features/verification';
import { SafeDecimal } from '@/lib/common/SafeDecimal';

/** Whole seconds since a time, as the reports write them. */
export const secondsSince = (start: number): string => new SafeDecimal(Date.now() - start).div(1000).toFixed(0);

/** One try to sign in or up, as it is reported. */
export class SignAttempt {
  stage: VerifyStatusType = VerifyStatusType.start;

  constructor(
    /** Set if the user signs in with an Apple or Google identity in place of a password. */
    readonly provider?: ThirdType,
    private readonly start = Date.now(),
  ) {}

  get t_spent(): string {
    return secondsSince(this.start);
  }
}
