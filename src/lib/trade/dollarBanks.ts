import { map, type Observable } from 'rxjs';
import { listOf, type ReadBy, recordOf, text } from '../common/readers';
import { signed } from './api/calls';
import { dollarService } from './api/dollarCalls';

/** Ways to send dollars to a bank. */
export const SignatureTransferType = { ACH: 'ach', WIRE: 'wire' } as const;
export type SignatureTransferType = (typeof SignatureTransferType)[keyof typeof SignatureTransferType];

/** Kinds of bank codes that identify an account. */
export const BankType = { ABA: 'aba', IBAN: 'iban', SWIFT: 'swift' } as const;
export type BankType = (typeof BankType)[keyof typeof BankType];

export const readBank = recordOf(
  {
    bank_id: text,
    transfer_type: text,
    bank_account_us: recordOf({ account_number: text, routing_number: text }),
    bank_account_other: recordOf({ account_number: text, swift_bic: text }),
    bank_account_iban: text,
    bank_address: recordOf({ bank_name: text, line1: text, line2: text }),
  },
  'bank_id',
);

/** Number and code of a bank account. A US account comes before any other, and the IBAN comes last. */
function accountOf({
  bank_account_us: us,
  bank_account_other: other,
  bank_account_iban: iban,
}: ReadBy<typeof readBank>) {
  if (us?.account_number) return { bankNumber: us.account_number, bankCode: us.routing_number, bankType: BankType.ABA };
  if (other?.account_number) {
    return { bankNumber: other.account_number, bankCode: other.swift_bic, bankType: BankType.SWIFT };
  }
  if (iban) return { bankNumber: iban, bankCode: iban, bankType: BankType.IBAN };
  return { bankNumber: '', bankCode: '', bankType: BankType.SWIFT };
}

/** A bank account to which the user has withdrawn before. */
export interface SignatureBank {
  bankId: string;
  /** Way to send dollars; absent for old accounts, which take wires. */
  transferType?: string;
  bankName: string;
  bankNumber: string;
  bankCode?: string;
  bankType: BankType;
}

export function toBankCardInfo(bank: ReadBy<typeof readBank>): SignatureBank {
  const { bank_name = '', line1 = '', line2 = '' } = bank.bank_address ?? {};
  return {
    bankId: bank.bank_id,
    transferType: bank.transfer_type,
    // The service splits long names into pieces.
    bankName: bank_name + line1 + line2,
    ...accountOf(bank),
  };
}

/** Bank accounts that take dollars by ACH, or those that take wires. */
export const requestSignatureBanks = (type: SignatureTransferType): Observable<SignatureBank[]> =>
  signed<{ banks?: unknown } | undefined>('GET', dollarService('banks')).pipe(
    map((answer) => (listOf(readBank)(answer?.banks) ?? []).map(toBankCardInfo)),
    map((banks) => banks.filter(({ transferType }) => (transferType || SignatureTransferType.WIRE) === type)),
  );

const PIECE = 35;
const pieces = (whole: string): (string | undefined)[] => [
  whole.slice(0, PIECE),
  whole.slice(PIECE, 2 * PIECE) || undefined,
  whole.slice(2 * PIECE) || undefined,
];

/** A US bank account as its owner fills it in. */
export interface NewBank {
  routing: string;
  bankName: string;
  account: string;
  name: string;
  /** Country code of two letters. */
  country: string;
  state?: string;
  city: string;
  street: string;
  postalCode: string;
}

export const withoutBlanks = (typed: string): string => typed.replace(/\s/g, '');
export const singleBlanks = (typed: string): string => typed.trim().replace(/\s+/g, ' ');

/** A new bank account in the form that the service takes. */
export function wireBank(bank: NewBank, transfer_type: SignatureTransferType) {
  const [bank_name, bankLine1, bankLine2] = pieces(bank.bankName.trim());
  const [line1, line2] = pieces(singleBlanks(bank.street));
  return {
    transfer_type,
    bank_address: { country: 'US', city: '', bank_name, line1: bankLine1, line2: bankLine2 },
    bank_account_us: { routing_number: withoutBlanks(bank.routing), account_number: withoutBlanks(bank.account) },
    billing_details: {
      name: bank.name.trim(),
      country: bank.country,
      district: bank.state,
      city: bank.city.trim(),
      line1,
      line2,
      postal_code: bank.postalCode.trim(),
    },
  };
}
