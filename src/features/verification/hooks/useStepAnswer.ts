import { useEffect, useRef, useState } from 'react';
import type { StepAnswer } from '@/lib/account/steps';
import type { RequestFailure } from '@/lib/common/failure';
import { usePageLeft } from './usePageLeft';

interface Step {
  /** The service's word on the last answer. */
  verify_failed?: RequestFailure;
  /** Both are gone when the browser has loaded the page anew. */
  verify?: (answer: StepAnswer) => void;
  /** The user leaves. Without an answer that ends the session. */
  cancel?: () => void;
}

/** For a page on which users answer a step of an account session: once, and again after each refusal. */
export function useStepAnswer({ verify_failed, verify, cancel }: Step) {
  const [isChecking, setChecking] = useState(false);
  const isAnswered = useRef(false);

  usePageLeft((isBack) => {
    // Once there is an answer another page may take this one's place.
    if (isBack || !isAnswered.current) cancel?.();
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each refusal counts once
  useEffect(() => {
    isAnswered.current = false;
    setChecking(false);
  }, [verify_failed]);

  return {
    isChecking,
    answer(given: StepAnswer): void {
      if (isAnswered.current) return;
      isAnswered.current = true;
      setChecking(true);
      verify?.(given);
    },
  };
}
