import type { Translate } from '@/core/i18n/translate';
import { bankCardPureNumberReg, bankInfoReg, isHolderName, postalReg } from '@/lib/trade/bankPatterns';
import { type NewBank, singleBlanks, withoutBlanks } from '@/lib/trade/dollarBanks';

type Check = ($st: Translate, text: string) => string | undefined;

export const validateCardName: Check = ($st, text) => {
  const name = text.trim();
  if (!name) return $st('circledw_addCard_step2_name_none');
  if (!isHolderName(name)) return $st('circledw_addCard_step2_name_err');
  return name.length > 70 ? $st('common_length_max', { length: 70 }) : undefined;
};

export const validateCity: Check = ($st, text) => {
  const { length } = withoutBlanks(text);
  if (length < 1) return $st('withdraw_city_none');
  if (length > 35) return $st('common_length_max', { length: 35 });
  return bankInfoReg.test(text) ? undefined : $st('mine_band_add_info_not_english_error');
};

/** Checks a street. Its blanks count too: two lines of 35 characters are all that a bank takes. */
export const validateStreet: Check = ($st, text) => {
  const street = singleBlanks(text);
  if (!street) return $st('mine_band_cardholder_address_none');
  if (street.length > 70) return $st('common_length_max', { length: 70 });
  return bankInfoReg.test(street) ? undefined : $st('mine_band_add_info_not_english_error');
};

export const validatePostCode: Check = ($st, text) => {
  if (!text.trim()) return $st('mine_band_cardholder_postal_none');
  return postalReg.test(text) ? undefined : $st('mine_band_cardholder_postal_format_error');
};

/** The last digit of a routing number checks the others: the sum of all digits, weighted so, ends in 0. */
const ROUTING_WEIGHTS = [3, 7, 1, 3, 7, 1, 3, 7, 1];

const validateRouting: Check = ($st, text) => {
  const number = withoutBlanks(text);
  if (!number) return $st('mine_bank_aba_code_input_none');
  if (!/^\d{9}$/.test(number)) return $st('mine_bank_aba_code_input_error');
  const sum = ROUTING_WEIGHTS.reduce((all, weight, at) => all + weight * Number(number[at]), 0);
  return sum % 10 === 0 ? undefined : $st('mine_bank_aba_code_mistyped');
};

const validateBankName: Check = ($st, text) => (text.trim() ? undefined : $st('mine_bank_name_input_none'));

const validateAccount: Check = ($st, text) => {
  const number = withoutBlanks(text);
  if (!number) return $st('mine_band_add_bank_number_none');
  return bankCardPureNumberReg.test(number) ? undefined : $st('mine_band_add_bank_number_aba_input_error');
};

/** Countries whose banks ask for a state. */
export const isNeedState = (country = ''): boolean => country === 'US' || country === 'CA';

/** Fields that the user fills in for a new bank account, in the order of the form, each with its check. */
export const BANK_FIELDS = {
  routing: validateRouting,
  bankName: validateBankName,
  account: validateAccount,
  name: validateCardName,
  city: validateCity,
  street: validateStreet,
  postalCode: validatePostCode,
} satisfies Partial<Record<keyof NewBank, Check>>;
export type BankField = keyof typeof BANK_FIELDS;
