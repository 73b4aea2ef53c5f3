import { useEffect, useRef, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { StepAnswer } from '@/lib/account/steps';
import { isCutOff } from '@/lib/common/cutOff';
import type { RequestFailure } from '@/lib/common/failure';
import { toast } from '@/ui/overlays/toast';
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
  const $st = useStr();
  const [isChecking, setChecking] = useState(false);
  const isAnswered = useRef(false);

  usePageLeft((isBack) => {
    // Once there is an answer another page may take this one's place.
    if (isBack || !isAnswered.current) cancel?.();
    // What was typed may still wait to be sent.
    isAnswered.current = true;
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each refusal counts once
  useEffect(() => {
    isAnswered.current = false;
    setChecking(false);
  }, [verify_failed]);

  const answer = (given: StepAnswer): void => {
    if (isAnswered.current) return;
    isAnswered.current = true;
    setChecking(true);
    verify?.(given);
  };

  return {
    isChecking,
    answer,
    /** What people have typed while there is no network stays with them: sent in vain, it would end the session. */
    answerTyped(given: StepAnswer): void {
      if (isChecking) return;
      setChecking(true);
      isCutOff().subscribe((isOffline) => {
        if (!isOffline) {
          answer(given);
          return;
        }
        setChecking(false);
        toast($st('network_error'));
      });
    },
  };
}
