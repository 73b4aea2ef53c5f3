import { useState } from 'react';
import { AccountCode, checkAccountIsCanPress } from '@/core/account/accountChecks';
import { useStr } from '@/core/i18n/useTranslators';

/** Kind of an account's name. An empty name, or one with an "@", is an email address. */
const accountCodeOf = (account: string): AccountCode =>
  account === '' || account.includes('@') ? AccountCode.EMAIL : AccountCode.PHONE_NUMBER;

/** Field for an account: an email address or a phone number. Each keeps its text while the other one shows. */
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
    /**
     * Name of the account as it is sent. If the typed text can't be such a name, the field says so, and nothing comes
     * back.
     */
    checked: (): string | undefined => {
      if (checkAccountIsCanPress(code, name)) return name.trim();
      setError($st(code === AccountCode.EMAIL ? 'invalid_username_toast_email' : 'invalid_username_toast_phone'));
      return undefined;
    },
  };
}

export type AccountField = ReturnType<typeof useAccountField>;
