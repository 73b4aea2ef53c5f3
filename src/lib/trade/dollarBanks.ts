import { map, type Observable } from 'rxjs';
import { listOf, type ReadBy, recordOf, text } from '../common/readers';
import { signed } from './api/calls';
import { dollarService } from './api/dollarCalls';

/** How dollars go to a bank. */
export const SignatureTransferType = { ACH: 'ach', WIRE: 'wire' } as const;
export type SignatureTransferType = (typeof SignatureTransferType)[keyof typeof SignatureTransferType];

/** What names an account at a bank. */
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

/** The account that counts: one in the US before any other, and that before an IBAN. */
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
  /** Absent for old ones, which take wires. */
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
    // The service takes long names in pieces.
    bankName: bank_name + line1 + line2,
    ...accountOf(bank),
  };
}

/** The accounts that take dollars in one way. */
export const requestSignatureBanks = (type: SignatureTransferType): Observable<SignatureBank[]> =>
  signed<{ banks?: unknown }>('GET', dollarService('banks')).pipe(
    map(({ banks }) => (listOf(readBank)(banks) ?? []).map(toBankCardInfo)),
    map((banks) => banks.filter(({ transferType }) => (transferType || SignatureTransferType.WIRE) === type)),
  );

const PIECE = 35;
const pieces = (whole: string): (string | undefined)[] => [
  whole.slice(0, PIECE),
  whole.slice(PIECE, 2 * PIECE) || undefined,
  whole.slice(2 * PIECE) || undefined,
];

/** What people fill in for an account of theirs in the US. */
export interface NewBank {
  routing: string;
  bankName: string;
  account: string;
  name: string;
  /** Two letters. */
  country: string;
  state?: string;
  city: string;
  street: string;
  postalCode: string;
}

export const withoutBlanks = (typed: string): string => typed.replace(/\s/g, '');
export const singleBlanks = (typed: string): string => typed.trim().replace(/\s+/g, ' ');

/** As the service takes it. */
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
