import { useState } from 'react';
import type { CountryInfo } from '@/core/account/accountInfo';
import { useStr } from '@/core/i18n/useTranslators';
import type { UploadedFile } from '@/features/uploads';
import type { NewBank } from '@/lib/trade/dollarBanks';
import type { MessageKey } from '@/locales/en';
import { BANK_FIELDS, type BankField, isNeedState } from './bankRules';

const NOTHING = { routing: '', bankName: '', account: '', name: '', city: '', street: '', postalCode: '' };
const FIELDS = Object.keys(BANK_FIELDS) as BankField[];

type State = { code: string; name: string };

/**
 * Form for a bank account that the exchange doesn't know yet: what is typed, chosen and attached, and what is wrong
 * with it.
 */
export function useNewBank() {
  const $st = useStr();
  const [typed, setTyped] = useState<Record<BankField, string>>(NOTHING);
  const [country, setCountry] = useState<CountryInfo>();
  const [state, setState] = useState<State>();
  const [files, setFiles] = useState<readonly UploadedFile[]>([]);
  /** Fields that the user has left or tried to send. Mistakes show only there, never while the user types. */
  const [checked, setChecked] = useState<Partial<Record<BankField, boolean>>>({});
  /** Counts how often the form was emptied, so that each account gets fields of its own. */
  const [round, setRound] = useState(0);
  const [isAllChecked, setAllChecked] = useState(false);

  const needsState = isNeedState(country?.code);
  const fileId = files[0]?.apiUrl;
  const isUploading = files[0]?.isLoading === true;
  const wrong = (field: BankField) => BANK_FIELDS[field]($st, typed[field]);
  const missing = (key: MessageKey, isMissing: boolean) => (isAllChecked && isMissing ? $st(key) : undefined);
  return {
    round,
    typed,
    country,
    state,
    files,
    needsState,
    errorOf: (field: BankField) => (checked[field] ? wrong(field) : undefined),
    countryError: missing('kyc_choose_Country', !country),
    stateError: missing('usd_withdraw_choose_state', needsState && !state),
    fileError: missing('bank_doc_upload_tips', !fileId && !isUploading),
    type: (field: BankField, text: string) => {
      setTyped((before) => ({ ...before, [field]: text }));
      setChecked((before) => ({ ...before, [field]: false }));
    },
    /** Checks a field that the user has left. An empty field is no mistake yet. */
    leave: (field: BankField) => setChecked((before) => ({ ...before, [field]: typed[field] !== '' })),
    chooseCountry: (chosen: CountryInfo) => {
      setCountry(chosen);
      setState(undefined);
    },
    chooseState: setState,
    attach: setFiles,
    empty: () => {
      setTyped(NOTHING);
      setCountry(undefined);
      setState(undefined);
      setFiles([]);
      setChecked({});
      setAllChecked(false);
      setRound(round + 1);
    },
    /** Checks the whole form. Answers the account as it can be sent, or the first thing that is missing. */
    finish: (): { bank: NewBank; fileId: string } | { problem: string } => {
      setChecked(Object.fromEntries(FIELDS.map((field) => [field, true])));
      setAllChecked(true);
      if (FIELDS.some(wrong) || !country || (needsState && !state)) {
        return { problem: $st('signature_dw_withdraw_step2') };
      }
      if (!fileId) return { problem: $st(isUploading ? 'usd_withdraw_uploading' : 'bank_doc_upload_tips') };
      return { bank: { ...typed, country: country.code, state: needsState ? state?.code : undefined }, fileId };
    },
  };
}

export type NewBankForm = ReturnType<typeof useNewBank>;
