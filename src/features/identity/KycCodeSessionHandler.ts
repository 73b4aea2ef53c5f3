import { type Observable, of } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { type RequestVerifyData, VerifySessionHandler } from '@/core/account/VerifySessionHandler';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { AccountType } from '@/lib/account/accountVocabulary';
import type { AccountParams } from '@/lib/account/QVAccount';
import { type CodeIds, VerifyType } from '@/lib/account/verifyVocabulary';

interface CodeRequest extends AccountParams {
  account: string;
  account_type: AccountType;
}

/** Has a code sent to the phone that a user names in the identity check. */
export class KycCodeSessionHandler extends VerifySessionHandler {
  /** Where the code goes. */
  account = '';

  constructor(
    requestVerifyData: RequestVerifyData,
    private readonly onSuccess: (ids: CodeIds) => void,
    onCancel: () => void,
    private readonly onError: (error: unknown) => void,
  ) {
    super(requestVerifyData, onCancel);
  }

  sendCheckCode(params: CodeRequest): void {
    this.account = params.account;
    this.verifyCodeType = params.account_type === AccountType.email ? VerifyType.email_code : VerifyType.sms_code;
    this.subscription = AccountManager.shared.verifyAccount(params, this.sessionHandler).subscribe({
      next: (ids) => {
        this.onSuccess(ids as CodeIds);
        ReportUtils.reportFetchPhoneVerifyCode(true);
      },
      error: (error) => {
        this.onError(error);
        ReportUtils.reportFetchPhoneVerifyCode(false);
      },
    });
  }

  /** No step of this call needs one. */
  getPassword(): Observable<string> {
    return of('null');
  }
}
