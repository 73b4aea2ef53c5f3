import type { LinkedBankRecord, SignedPayment } from '@/lib/trade/api/linkedBankCalls';

export interface LinkedPayment {
  /** US dollars, as they can be sent. */
  amount: string;
  bank: LinkedBankRecord;
}

export interface PaymentResult {
  type: 'success' | 'fail';
  /** The service's word on it. */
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
