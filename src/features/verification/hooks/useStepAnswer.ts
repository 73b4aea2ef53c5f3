import { useEffect, useRef, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { StepAnswer } from '@/lib/account/steps';
import { isCutOff } from '@/lib/common/cutOff';
import type { RequestFailure } from '@/lib/common/failure';
import { toast } from '@/ui/overlays/toast';
import { usePageLeft } from './usePageLeft';

interface Step {
  /** Why the service refused the last answer. */
  verify_failed?: RequestFailure;
  /** Sends the answer. Missing after a reload of the page, like `cancel`: the session has ended. */
  verify?: (answer: StepAnswer) => void;
  /** Called when the user leaves. Without an answer, that ends the session. */
  cancel?: () => void;
}

/** Sends the user's answer to a step of an account session: once, and again after each refusal. */
export function useStepAnswer({ verify_failed, verify, cancel }: Step) {
  const $st = useStr();
  const [isChecking, setChecking] = useState(false);
  const isAnswered = useRef(false);

  usePageLeft((isBack) => {
    // After an answer, another page may replace this one. That doesn't end the session.
    if (isBack || !isAnswered.current) cancel?.();
    // What was typed may still wait to be sent. It must not go out any more.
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
    /**
     * Sends what the user has typed, unless there is no network: the text then stays, since a failed request would end
     * the session.
     */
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
