import { useRef, useState } from 'react';
import { isVerifyCode } from '@/core/account/accountChecks';
import type { StepAnswer } from '@/lib/account/steps';
import { type CodeIds, VerifyCodeKey, VerifyDataKey } from '@/lib/account/verifyVocabulary';
import type { CustomInputHandle } from '@/ui/inputs/CustomInput';
import type { AskedCode } from './CodeField';
import type { SentField } from './useCodeSending';

type ByCode<T> = Partial<Record<AskedCode, T>>;

/** The codes that the user has typed on a page, with the ids of those that were sent. */
export function useTypedCodes(kinds: readonly AskedCode[], sentIds: CodeIds = {}) {
  const [codes, setCodes] = useState<ByCode<string>>({});
  const [errors, setErrors] = useState<ByCode<string>>({});
  const [ids, setIds] = useState(sentIds);
  /** Field of the request for the phone's code: a code that came by a call has a field of its own. */
  const [phoneField, setPhoneField] = useState<SentField>(sentIds.voice_code_id ? 'voice_code' : 'sms_code');
  const fields = useRef<ByCode<CustomInputHandle | null>>({});
  const fieldOf = (kind: AskedCode) => (kind === 'sms_code' ? phoneField : VerifyDataKey[kind]);
  const isSent = (kind: AskedCode) => {
    const field = fieldOf(kind);
    return field === 'otp_code' || !!ids[VerifyCodeKey[field]];
  };
  const focus = (kind = kinds[0]) => kind && fields.current[kind]?.focus();
  return {
    codes,
    errors,
    isFilled: kinds.every((kind) => codes[kind]),
    /** Whether all codes were sent. Without their ids, none can be answered. */
    areSent: kinds.every(isSent),
    fields,
    focus,
    type(kind: AskedCode, code: string): void {
      setCodes((known) => ({ ...known, [kind]: code }));
      setErrors((known) => ({ ...known, [kind]: undefined }));
    },
    changeCodeId(id: string, field: SentField): void {
      if (field !== 'email_code') setPhoneField(field);
      setIds((known) => ({ ...known, [VerifyCodeKey[field]]: id }));
    },
    /** The codes as the service takes them. If a text can't be a code, its field says so, and nothing comes back. */
    checked(messageOf: (kind: AskedCode) => string): StepAnswer | undefined {
      const wrong = kinds.find((kind) => !isVerifyCode(codes[kind] ?? ''));
      if (wrong) {
        setErrors({ [wrong]: messageOf(wrong) });
        focus(wrong);
        return undefined;
      }
      return { ...ids, ...Object.fromEntries(kinds.map((kind) => [fieldOf(kind), codes[kind]])) };
    },
    /** Clears the refused codes and keeps the others. */
    refuse(refused: readonly AskedCode[], message?: string): void {
      const cleared = Object.fromEntries(refused.map((kind) => [kind, '']));
      setCodes((known) => ({ ...known, ...cleared }));
      setErrors(Object.fromEntries(refused.slice(-1).map((kind) => [kind, message])));
      focus(refused[0]);
    },
  };
}

export type TypedCodes = ReturnType<typeof useTypedCodes>;
