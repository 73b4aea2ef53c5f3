import { SignatureTransferType, withoutBlanks } from '@/lib/trade/dollarBanks';

/** Business days until dollars are at the bank. */
export const DAYS = { [SignatureTransferType.ACH]: '3 to 5', [SignatureTransferType.WIRE]: '3 to 7' } as const;

/** "0001 **** **** 6789": enough to tell one's accounts apart. */
function masked(number: string): string {
  if (number.length > 8) return `${number.slice(0, 4)} **** **** ${number.slice(-4)}`;
  return `${number.slice(0, 2)} ${'*'.repeat(Math.max(number.length - 4, 2))} ${number.slice(-2)}`;
}

export const bankTitle = (name: string, account: string): string =>
  `${name.trim()} (${masked(withoutBlanks(account))})`;
