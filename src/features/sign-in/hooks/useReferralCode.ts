import { useEffect, useRef, useState } from 'react';
import { firstValueFrom, type Subscription, timeout } from 'rxjs';
import { CODE_NOT_FOUND, zorvikReferralCodeRatioObservable } from '@/core/account/referrals';
import { getReferralCode, resetLocalReferralCode } from '@/core/referral/localReferralCode';
import { ErrorGenerate } from '@/lib/common/failure';

const SHORTEST = 6;
/** How long a new account waits for the answer about its code, in milliseconds. */
const PATIENCE = 5000;

/** The referral code of a new user: at first the one of the link that led them here. Typed ones are looked up. */
export function useReferralCode(isWanted: boolean) {
  const [code, setCode] = useState('');
  const [ratio, setRatio] = useState<number>();
  // The code at which the last press has stopped: by the time of the answer another one may stand there.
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
    // Whoever takes the link's code away doesn't want it bound later either.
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
