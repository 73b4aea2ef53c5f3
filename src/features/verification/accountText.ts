import { AccountCode } from '@/core/account/accountChecks';
import { digitsIn, plainKeys } from '@/lib/common/plainKeys';

/**
 * Text for an account field. Of a phone number, that is the part after the area code, however the number was pasted.
 */
export function shownAccount(kind: AccountCode, text: string, areaCode: string): string {
  if (kind === AccountCode.EMAIL) return text;
  const number = plainKeys(text).trimStart().startsWith('+') ? `+${digitsIn(text)}` : digitsIn(text);
  if (number.startsWith(`+${areaCode}`)) return number.slice(areaCode.length + 1);
  // US numbers are often written with a 1 in front, such as "1-202-555-0187". No local number begins with a 1.
  return areaCode === '1' ? number.replace(/^1(?=\d{10}$)/, '') : number;
}

/** Name of the account as the service knows it. */
export const accountName = (kind: AccountCode, shown: string, areaCode: string): string =>
  kind === AccountCode.EMAIL ? shown : `+${areaCode}${shown}`;

const CODE_LENGTH = 6;

/** The code in a pasted text, such as "123 456" or a whole sentence. */
export const codeIn = (text: string): string => digitsIn(text).slice(0, CODE_LENGTH);
