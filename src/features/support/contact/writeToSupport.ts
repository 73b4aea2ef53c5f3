/*
 * Shows a sheet that names the support address and opens a `mailto:` link to it only when the user
 * confirms. No action is given for cancelling.
 */
import type { Translate } from '@/core/i18n/translate';
import { SUPPORT_EMAIL } from '@/core/settings';
import { openURL } from '@/platform/openURL';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';

/** Offers to write an email to support, which leaves the app. */
export function writeToSupport($st: Translate): void {
  commonAlertShow({
    title: $st('account_email_us'),
    content: $st('account_email_support_content', { email: SUPPORT_EMAIL }),
    cancelTitle: $st('button_cancel'),
    confirmTitle: $st('support_write_email'),
    confirmActon: () => openURL(`mailto:${SUPPORT_EMAIL}`),
  });
}
