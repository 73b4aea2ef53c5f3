import { useEffect, useRef, useState } from 'react';
import { firstValueFrom, type Subscription, timeout } from 'rxjs';
import { CODE_NOT_FOUND, zorvikReferralCodeRatioObservable } from '@/core/account/referrals';
import { getReferralCode, resetLocalReferralCode } from '@/core/referral/localReferralCode';
import { ErrorGenerate } from '@/lib/common/failure';

const SHORTEST = 6;
/** How long a new account waits for the answer about its referral code, in milliseconds. */
const PATIENCE = 5000;

/** Referral code of a new user: at first the code of the link that led them here. A typed code is looked up. */
export function useReferralCode(isWanted: boolean) {
  const [code, setCode] = useState('');
  const [ratio, setRatio] = useState<number>();
  // Code that the exchange has refused. By the time of its answer, the field may hold another one.
  const [refused, setRefused] = useState('');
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
    setRefused('');
    lookup.current?.unsubscribe();
    const typed = text.trim();
    // A user who deletes the link's code doesn't want to be bound to it later either.
    if (!typed) resetLocalReferralCode();
    if (typed.length < SHORTEST) return;
    lookup.current = zorvikReferralCodeRatioObservable(typed).subscribe({
      next: (answer) => setRatio(answer.ratio),
      error: () => {},
    });
  };
  /** Whether the exchange has said that there is no such code. Any other failure lets the user go on. */
  const isRefused = async () => {
    const typed = code.trim();
    if (!typed || ratio !== undefined) return false;
    try {
      await firstValueFrom(zorvikReferralCodeRatioObservable(typed).pipe(timeout(PATIENCE)));
      return false;
    } catch (failure) {
      if (ErrorGenerate.formatterError(failure).code !== CODE_NOT_FOUND) return false;
      setRefused(typed);
      return true;
    }
  };
  return { code, ratio, hasError: refused !== '' && refused === code.trim(), change, isRefused };
}
