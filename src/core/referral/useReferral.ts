import { useMemo } from 'react';
import { readReferralCode } from '../account/accountRefresh';
import { useAccountInfo } from '../account/useAccount';
import { getHostConfig } from '../host/HostConfig';
import { type LiveData, useFresh } from '../useLive';

export interface Referral {
  /** Whoever signs up with it counts for its owner. */
  code: string;
  /** The page where people sign up with it. */
  link: string;
}

export const getReferralLink = (code: string): string =>
  `${getHostConfig().accountWebHost}/signup?ref=${encodeURIComponent(code)}`;

/**
 * The signed-in user's own code and link for friends: `Loaded` tells apart that they aren't known yet and that they
 * couldn't be read. Nothing is copied or sent without them: whoever signed up there would count for nobody.
 */
export function useReferral(): LiveData<Referral> {
  const { referralCode: code, userId = '' } = useAccountInfo();
  const referral = useMemo(() => (code ? { code, link: getReferralLink(code) } : undefined), [code]);
  return useFresh('referral code', referral, () => readReferralCode(userId));
}
