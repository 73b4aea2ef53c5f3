/*
 * Takes a user from the camera to a browser that is signed in on the website. The scanner hands
 * over its text, which is checked on the phone before the service is asked who waits behind it. A
 * sheet then shows that browser, and only a press on its confirm button sends the confirmation.
 * What the service told about the browser travels from step to step as an argument, since its
 * token and nonce are needed again at the end.
 */
import { from } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { signedInUserId } from '@/core/account/signedInUser';
import type { Translate } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { WEB_CODE_ENDED } from '@/lib/account/wireWebSignIn';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { openBaseTextSheet } from '@/ui/sheets/openBaseTextSheet';
import { type AppSheet, StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { confirmQrCodeLogin, verifyQrCode, type WebSignIn } from './calls';
import { QRScanSheetView } from './QRScanSheetView';
import { readWebSignInCode } from './readCode';

const report = (action: 'confirmed' | 'canceled') =>
  ReportUtils.reportEvent('app_scanned_web_login_qrcode', [DATA_REPORT_CHANNEL.enumMixpanel], { from_app: 1, action });

/**
 * Text for a failed sign-in. An expired code has a text of its own: the usual one is about codes that come by email or
 * text message.
 */
const failureText = ($st: Translate, error: unknown): string =>
  Number(ErrorGenerate.formatterError(error).code) === WEB_CODE_ENDED
    ? $st('scan_login_qr_code_expired')
    : AccountManager.parseQRLoginError($st, error);

export class WebSignInScan {
  constructor(
    private readonly appSheet: AppSheet,
    private readonly $st: Translate,
  ) {}

  start(): void {
    if (!signedInUserId()) {
      this.askToSignIn();
      return;
    }
    navigate(MainRouterName.RQScanner, {
      title: this.$st('scan_login_qr_page_title'),
      bottomDesc: this.$st('scan_login_qr_page_desc'),
      // An arrow function, so that "this" is still the scan when the scanner calls it later.
      onResult: (text) => this.take(text),
    });
  }

  private askToSignIn(): void {
    const { appSheet, $st } = this;
    // Nothing resumes the scan after the sign-in: the user has to start it again.
    const signIn = () => {
      appSheet.dismissAll();
      navigate(MainRouterName.SignIn);
    };
    openBaseTextSheet(appSheet, {
      title: $st('home_nav_qr_scan_title'),
      desc: $st('home_nav_qr_scan_content'),
      actions: [
        { text: $st('button_not_now'), action: appSheet.dismissAll },
        { text: $st('web_sign_in_first'), primary: true, action: signIn },
      ],
    });
  }

  private take(text: string): void {
    // A text that fails here costs no request, and nothing is sent to the service.
    const code = readWebSignInCode(text);
    if (code === 'invalid') toast(this.$st('scan_login_qr_code_invalid'));
    else if (code === 'expired') toast(this.$st('scan_login_qr_code_expired'));
    else {
      ProgressHud.during(from(verifyQrCode(code.id))).subscribe({
        // The service answered, but nothing readable came out of it, so there is no browser to
        // show.
        next: (waiting) => (waiting ? this.ask(waiting) : toast(this.$st('scan_login_qr_code_invalid'))),
        error: (error) => toast(failureText(this.$st, error)),
      });
    }
  }

  private ask(waiting: WebSignIn): void {
    const { appSheet, $st } = this;
    const cancel = () => {
      report('canceled');
      toast($st('web_sign_in_canceled'));
    };
    let isConfirmed = false;
    const confirm = (keep: boolean) => {
      // Has to be set before the sheet is dismissed: the callback for closing reads it, and would
      // otherwise report a cancel on top of the confirmation.
      isConfirmed = true;
      report('confirmed');
      appSheet.dismissAll();
      this.confirm(waiting, keep);
    };
    const view = (
      <QRScanSheetView
        browser={waiting.browser ?? ''}
        ipInfo={waiting.ip_country ?? waiting.ip_city ?? ''}
        onConfirm={confirm}
        onCancel={appSheet.dismissAll}
      />
    );
    // The cancel button only dismisses the sheet, so that a cancel is reported in this one place,
    // however the sheet was closed.
    appSheet.present(StackBottomSheetType.custom, view, [], {}, () => {
      // Closing the sheet in any other way counts as "cancel".
      if (!isConfirmed) cancel();
    });
  }

  private confirm(waiting: WebSignIn, keep: boolean): void {
    const { $st } = this;
    // After a success there is nothing to tell: the website greets the user.
    ProgressHud.during(from(confirmQrCodeLogin(waiting, keep))).subscribe({
      error: (error) => {
        // The browser may be signed in even though the answer was lost, so this isn't told as a
        // failure.
        if (isOutcomeUnknown(error)) tellOutcomeUnknown({ text: $st('web_sign_in_unknown') });
        else toast(failureText($st, error));
      },
    });
  }
}
