import type { LinkedBankRecord, SignedPayment } from '@/lib/trade/api/linkedBankCalls';

export interface LinkedPayment {
  /** US dollars as a plain number that can be sent. */
  amount: string;
  bank: LinkedBankRecord;
}

export interface PaymentResult {
  type: 'success' | 'fail';
  /** The service's code for the reason. */
  fail_reason?: string;
}

declare module '@/core/navigation/routes' {
  interface RouteParams {
    AddCashACH: undefined;
    AddCashACHPreview: LinkedPayment;
    AddCashACHVerifyCode: { payment: SignedPayment };
    ACHResult: PaymentResult;
  }
}
