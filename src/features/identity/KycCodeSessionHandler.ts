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

/** Sends a code to the phone number that the user enters in the identity check. */
export class KycCodeSessionHandler extends VerifySessionHandler {
  /** Phone number or email address that gets the code. */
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

  /** Answers with a placeholder: no step of this session needs a password. */
  getPassword(): Observable<string> {
    return of('null');
  }
}
