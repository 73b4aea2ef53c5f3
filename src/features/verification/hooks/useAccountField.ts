import { useState } from 'react';
import { AccountCode, checkAccountIsCanPress } from '@/core/account/accountChecks';
import { useStr } from '@/core/i18n/useTranslators';

/** The kind of an account's name: something before an "@" makes it an e-mail address. */
const accountCodeOf = (account: string): AccountCode =>
  account === '' || account.includes('@') ? AccountCode.EMAIL : AccountCode.PHONE_NUMBER;

/** The account that a form is about: an e-mail address or a phone number. Each keeps its text while the other shows. */
export function useAccountField(first = '', firstCode = accountCodeOf(first)) {
  const $st = useStr();
  const [code, setCode] = useState<AccountCode>(firstCode);
  const [names, setNames] = useState<Partial<Record<AccountCode, string>>>({ [firstCode]: first });
  const [error, setError] = useState('');
  const name = names[code] ?? '';
  return {
    code,
    name,
    error,
    setError,
    choose: (next: AccountCode) => {
      setCode(next);
      setError('');
    },
    change: (next: string) => {
      setNames({ ...names, [code]: next });
      setError('');
    },
    /** The name as it is sent. When it can't be one the field says so. */
    checked: (): string | undefined => {
      if (checkAccountIsCanPress(code, name)) return name.trim();
      setError($st(code === AccountCode.EMAIL ? 'invalid_username_toast_email' : 'invalid_username_toast_phone'));
      return undefined;
    },
  };
}

export type AccountField = ReturnType<typeof useAccountField>;
