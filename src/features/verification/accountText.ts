import { AccountCode } from '@/core/account/accountChecks';
import { digitsIn, plainKeys } from '@/lib/common/plainKeys';

/** What an account field shows of a text: of a phone number the part after the area code, however it was pasted. */
export function shownAccount(kind: AccountCode, text: string, areaCode: string): string {
  if (kind === AccountCode.EMAIL) return text;
  const number = plainKeys(text).trimStart().startsWith('+') ? `+${digitsIn(text)}` : digitsIn(text);
  if (number.startsWith(`+${areaCode}`)) return number.slice(areaCode.length + 1);
  // Americans write "1-202-555-0187". No local number begins with a 1.
  return areaCode === '1' ? number.replace(/^1(?=\d{10}$)/, '') : number;
}

/** The account's name as the service knows it. */
export const accountName = (kind: AccountCode, shown: string, areaCode: string): string =>
  kind === AccountCode.EMAIL ? shown : `+${areaCode}${shown}`;

const CODE_LENGTH = 6;

/** Of a pasted "123 456" or a whole sentence the code alone. */
export const codeIn = (text: string): string => digitsIn(text).slice(0, CODE_LENGTH);
