import { useEffect } from 'react';
import { Keyboard } from 'react-native';
import { parseCodeErrorTips, parseErrorTips } from '@/core/account/accountErrors';
import { useStr } from '@/core/i18n/useTranslators';
import type { CodeIds } from '@/lib/account/verifyVocabulary';
import { isUnanswered } from '@/lib/common/failure';
import { toast } from '@/ui/overlays/toast';
import { useStepAnswer } from '../hooks/useStepAnswer';
import { refusedCodes } from './askedCodes';
import type { AskedCode } from './CodeField';
import { useTypedCodes } from './useTypedCodes';

/** Codes that answer a step of an account session. They can be sent once, and again after each refusal. */
export function useCodeStep(step: Parameters<typeof useStepAnswer>[0], kinds: readonly AskedCode[], codeIds?: CodeIds) {
  const { verify_failed } = step;
  const $st = useStr();
  const typed = useTypedCodes(kinds, codeIds);
  const { isChecking, answerTyped } = useStepAnswer(step);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each refusal counts once
  useEffect(() => {
    if (!verify_failed) typed.focus();
    // The codes stay if the service didn't answer: nobody has checked them, and they may be right.
    else if (isUnanswered(verify_failed)) toast(parseErrorTips($st, verify_failed));
    else typed.refuse(refusedCodes(verify_failed, kinds), parseCodeErrorTips($st, verify_failed));
  }, [verify_failed]);

  return {
    typed,
    isChecking,
    /** Sends the codes, and answers whether they were sent. They aren't if one of the typed texts can't be a code. */
    confirm: (): boolean => {
      if (isChecking) return false;
      const codes = typed.checked(() => $st('invalid_verification_code_toast'));
      if (!codes) return false;
      Keyboard.dismiss();
      answerTyped(codes);
      return true;
    },
  };
}
