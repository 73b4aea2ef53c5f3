import { VerifyType } from '@/lib/account/verifyVocabulary';
import type { RequestFailure } from '@/lib/common/failure';
import type { AskedCode } from './CodeField';

const { sms_code, email_code, verify_otp, sms_email_code } = VerifyType;

/** Codes in the order in which a page asks for them. */
const CODES: readonly AskedCode[] = [sms_code, email_code, verify_otp];

/** Codes that some steps of the service need. One of its types stands for two codes. */
export const codesOf = (types: readonly string[]): AskedCode[] =>
  CODES.filter((code) => types.includes(code) || (code !== verify_otp && types.includes(sms_email_code)));

const WORDS: [word: string, code: AskedCode][] = [
  ['type=otp', verify_otp],
  ['type=sms', sms_code],
  ['type=voice', sms_code],
  ['type=email', email_code],
];

/** Codes that the service refused: the one that it names, else all that were sent. */
export function refusedCodes({ serverMessage }: RequestFailure, given: readonly AskedCode[]): readonly AskedCode[] {
  const named = WORDS.find(([word]) => serverMessage.includes(word))?.[1];
  return named && given.includes(named) ? [named] : given;
}
