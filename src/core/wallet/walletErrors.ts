import { ErrorGenerate, isPlainlyTold, type RequestFailure } from '@/lib/common/failure';
import type { MessageKey } from '@/locales/en';
import { codeRefusalText } from '../account/accountErrors';
import { type Translate, tellRefusal } from '../i18n/translate';

const BY_CODE: Readonly<Record<string, MessageKey>> = {
  '40300700': 'disable_withdraw_not_whitelist_address',
  '-90': 'withdraw_error_cause_modify_password_after_15m',
  '-9': 'withdraw_invalid_code',
  '-3': 'withdraw_code_verify_failed_google',
  '-8': 'withdraw_code_not_exist',
  '-10': 'withdraw_code_not_exist',
};

/** Texts by the wallet service's error words. The first word that a message contains decides. */
type Words = readonly [word: string, key: MessageKey][];

const BY_WORD: Words = [
  ['TAPI_WALLET_BELOW_MIN_LIMIT', 'tapi_wallet_below_min_limit'],
  ['TAPI_WALLET_ABOVE_MAX_LIMIT', 'tapi_wallet_above_max_limit'],
  ['TAPI_WALLET_ABOVE_DAILY_LIMIT', 'tapi_wallet_above_daily_limit'],
  ['TAPI_WALLET_BELOW_WITHDRAW_FEE', 'tapi_wallet_below_withdraw_fee'],
  ['TAPI_WALLET_AMOUNT_ILLEGAL', 'tapi_wallet_amount_illegal'],
  ['TAPI_WALLET_BALANCE_NOT_ENOUGH', 'tapi_wallet_balance_not_enough'],
  ['TAPI_WALLET_OPERATE_DB', 'tapi_wallet_operate_db_failed'],
  ['TAPI_WALLET_PARAMETER_ERROR', 'tapi_wallet_parameter_error'],
  ['TAPI_WALLET_COIN_ADDRESS_ABNORMAL', 'tapi_wallet_coin_address_illegal'],
  ['TAPI_WALLET_EXIST_WITHDRAW_TASK', 'tapi_wallet_exist_withdraw_task'],
  ['TAPI_WALLET_DEPOSIT_NOT_CONFIRM', 'tapi_wallet_deposit_not_confirm'],
  ['code not exists', 'withdraw_code_not_exist'],
  ['invalid code', 'withdraw_invalid_code'],
  ['Invalid code', 'withdraw_invalid_code'],
  ['TAPI_WALLET_PARAMETER_TYPE_ERROR', 'tapi_wallet_parameter_type_error'],
  ['TAPI_WALLET_OVERLOAD', 'tapi_wallet_overload'],
  ['TAPI_WALLET_INTERNAL', 'tapi_wallet_internal'],
  ['TAPI_WALLET_DESERIALIZATION', 'tapi_wallet_deserialization'],
  ['TAPI_WALLET_SERIALIZATION', 'tapi_wallet_serialization'],
  ['TAPI_WALLET_RECORD_NOT_EXIST', 'tapi_wallet_record_not_exist'],
  ['TAPI_WALLET_CONNECT_DB', 'tapi_wallet_connect_db'],
  ['TAPI_WALLET_INVALID_OPERATION', 'tapi_wallet_invalid_operation'],
  ['TAPI_WALLET_VERIFY_CODE', 'tapi_wallet_verify_code'],
  ['TAPI_WALLET_INVALID_COIN', 'tapi_wallet_invalid_coin'],
  ['TAPI_WALLET_REPEAT_REQUEST', 'tapi_wallet_repeat_request'],
  ['TAPI_WALLET_INVALID_SUB_ACCOUNT_ID', 'tapi_wallet_invalid_sub_account_id'],
  ['TAPI_WALLET_INVALID_WITHDRAW_PRECISION', 'tapi_wallet_invalid_withdraw_precision'],
  ['TAPI_TRADE_WITHDRAW_FORBIDDEN', 'withdraw_user_forbidden'],
  ['TAPI_WALLET_IN_BLACKLIST', 'withdraw_user_in_black_list'],
  ['PROCESSING_ERROR', 'processing_error'],
];

/** Texts for a withdrawal that can't be canceled. None speaks of a form or a code: there is neither. */
const CANCEL_BY_WORD: Words = [
  ['TAPI_WALLET_INVALID_OPERATION', 'tapi_wallet_invalid_operation'],
  ['TAPI_WALLET_RECORD_NOT_EXIST', 'tapi_wallet_record_not_exist'],
  ['TAPI_WALLET_PARAMETER', 'tapi_wallet_param_error_withdraw'],
  ['TAPI_WALLET_OVERLOAD', 'tapi_wallet_overload'],
  ['PROCESSING_ERROR', 'processing_error'],
];

/**
 * Takes the readable message out of an error. The wallet service sometimes passes on another service's whole answer as
 * JSON.
 */
const plainly = (message: string): string => /"message":\s*"([^"]*)"/.exec(message)?.[1] ?? message;

/** Text for a refusal by the words in it. A refusal without a known word is told with its code. */
function textByWord(failure: RequestFailure, words: Words, $st: Translate): string {
  const { code, message, serverMessage } = failure;
  // The error words are in `serverMessage`: `message` may already be translated for the user.
  const key = words.find(([word]) => serverMessage.includes(word))?.[1];
  if (key) return $st(key);
  return isPlainlyTold(failure) ? message : tellRefusal(code, plainly(message));
}

/** Whether only support can tell why a withdrawal was refused. */
export const isWithdrawalForbidden = ({ serverMessage }: RequestFailure): boolean =>
  /TAPI_TRADE_WITHDRAW_FORBIDDEN|TAPI_WALLET_IN_BLACKLIST/.test(serverMessage);

/**
 * Whether the wallet is still working on a withdrawal, so that the money may go out. It counts as a lost answer, not as
 * a refusal.
 */
export const isBeingProcessed = ({ serverMessage }: RequestFailure): boolean =>
  serverMessage.includes('PROCESSING_ERROR');

/** Text that says why a withdrawal was refused. Check `isOutcomeUnknown` first: a lost answer is no refusal. */
export function withdrawErrorText(error: unknown, $st: Translate): string {
  const failure = ErrorGenerate.formatterError(error);
  const refusedCode = codeRefusalText(failure, $st);
  if (refusedCode) return refusedCode;
  const key = BY_CODE[String(failure.code)];
  return key ? $st(key) : textByWord(failure, BY_WORD, $st);
}

/** Text that says why a withdrawal couldn't be canceled. Check `isOutcomeUnknown` first. */
export const cancelErrorText = (error: unknown, $st: Translate): string =>
  textByWord(ErrorGenerate.formatterError(error), CANCEL_BY_WORD, $st);
