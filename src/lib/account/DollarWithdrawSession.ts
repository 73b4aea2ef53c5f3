/*
 * Withdraws US dollars in two stages: `start` hands the session the data to be confirmed, and the
 * callback sends the withdrawal once a `txn_id` is there. The same amount and bank feed both
 * stages, so what is confirmed matches what is sent.
 */
import type { Observable } from 'rxjs';
import { withSpotToken } from '../trade/api/calls';
import { dollarService } from '../trade/api/dollarCalls';
import { type NewBank, type SignatureTransferType, wireBank } from '../trade/dollarBanks';
import type { AccountSessionParams } from './AccountSession';
import type { DeviceInfo } from './steps';
import { BaseWithdrawSession } from './transactionSessions';
import { VerifyCodeAction } from './verifyVocabulary';

/** Bank account for a withdrawal: one that the exchange knows, or a new one with a file that proves its owner. */
export type BankOfWithdrawal = { bankId: string } | { bank: NewBank; fileId: string };

export interface DollarWithdrawal {
  type: SignatureTransferType;
  amount: string;
  to: BankOfWithdrawal;
}

/**
 * A known bank goes by id with `file_ids: null`; a new one goes in full, with its name trimmed and
 * its single file in a list.
 */
const bankFields = ({ to, type }: DollarWithdrawal) =>
  'bankId' in to
    ? { bank_id: to.bankId, file_ids: null }
    : { bank: wireBank(to.bank, type), bank_name: to.bank.bankName.trim(), file_ids: [to.fileId] };

const requestWithdraw = (body: object): Observable<unknown> => withSpotToken.post(dollarService('withdraw'), body);

/** Withdraws US dollars to a bank account. */
export class DollarWithdrawSession extends BaseWithdrawSession {
  constructor(params: AccountSessionParams) {
    super(params, VerifyCodeAction.fiat_currency_withdraw);
  }

  start(withdrawal: DollarWithdrawal, deviceInfo: DeviceInfo): this {
    const { amount, to } = withdrawal;
    // A new bank has no id yet, so `bank_id` is undefined in the data to confirm.
    const confirmed = { bank_id: 'bankId' in to ? to.bankId : undefined, amount, channel: 'FBO', currency: 'USD' };
    return this.startSession(confirmed, deviceInfo, ({ txn_id }) =>
      requestWithdraw({ txn_id, amount, ...bankFields(withdrawal) }),
    );
  }
}
