import { useEffect, useRef, useState } from 'react';
import type { Subscription } from 'rxjs';
import { zorvikReferralCodeRatioObservable } from '@/core/account/referrals';
import { getReferralCode, resetLocalReferralCode } from '@/core/referral/localReferralCode';

const SHORTEST = 6;

/** The referral code of a new user: at first the one of the link that led them here. Typed ones are looked up. */
export function useReferralCode(isWanted: boolean) {
  const [code, setCode] = useState('');
  const [ratio, setRatio] = useState<number>();
  const lookup = useRef<Subscription>(undefined);
  useEffect(() => {
    if (!isWanted) return;
    const reading = getReferralCode().subscribe((stored) => setCode((typed) => typed || (stored ?? '')));
    return () => {
      reading.unsubscribe();
      lookup.current?.unsubscribe();
    };
  }, [isWanted]);
  const change = (text: string) => {
    setCode(text);
    setRatio(undefined);
    lookup.current?.unsubscribe();
    const typed = text.trim();
    // Whoever takes the link's code away doesn't want it bound later either.
    if (!typed) resetLocalReferralCode();
    if (typed.length < SHORTEST) return;
    lookup.current = zorvikReferralCodeRatioObservable(typed).subscribe({
      next: (answer) => setRatio(answer.ratio),
      error: () => {},
    });
  };
  return { code, ratio, change };
}
