import { useMemo } from 'react';
import { readReferralCode } from '../account/accountRefresh';
import { useAccountInfo } from '../account/useAccount';
import { getHostConfig } from '../host/HostConfig';
import { type LiveData, useFresh } from '../useLive';

export interface Referral {
  /** Code of the signed-in user. People who sign up with it count as invited by them. */
  code: string;
  /** Page where people sign up with the code. */
  link: string;
}

export const getReferralLink = (code: string): string =>
  `${getHostConfig().accountWebHost}/signup?ref=${encodeURIComponent(code)}`;

/**
 * The signed-in user's referral code and link. `Loaded` tells "not known yet" from "couldn't be read". Never copy or
 * send a link without the code: a sign-up there would count for nobody.
 */
export function useReferral(): LiveData<Referral> {
  const { referralCode: code, userId = '' } = useAccountInfo();
  const referral = useMemo(() => (code ? { code, link: getReferralLink(code) } : undefined), [code]);
  return useFresh('referral code', referral, () => readReferralCode(userId));
}
