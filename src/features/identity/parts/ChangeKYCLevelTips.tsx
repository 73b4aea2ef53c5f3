/*
 * Draws a sheet that tells why the check was refused and asks for a kind of document. Confirming
 * resets the check at the service, and only a successful reset leads on to `goToVerify`. A failure
 * ends in a toast with the support address, in a notice that the outcome is unknown, or in an
 * ordinary error toast.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { refreshKycData } from '@/core/account/kycData';
import { useStr } from '@/core/i18n/useTranslators';
import { SUPPORT_EMAIL } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { SupportLink } from '@/features/support';
import { IdentityService } from '@/lib/account/IdentityService';
import type { KycDocType } from '@/lib/account/kycVocabulary';
import { ErrorGenerate, isOutcomeUnknown } from '@/lib/common/failure';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast, toastError } from '@/ui/overlays/toast';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Text } from '@/ui/text/Text';
import { DocumentChoice } from './DocumentChoice';

/**
 * Compared with the start of the service's message, so the text after the colon may vary.
 */
const TOO_OFTEN = 'KYC_RESET_COUNT_TOO_MUCH:';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginBottom: 20, fontSize: 14, lineHeight: 20, color: theme.colorTextAccent },
    money: { marginTop: 20, marginBottom: 8 },
  });

interface Props {
  failedReason: string;
  /** Called once the refused check has been reset, so that the user can begin again. */
  goToVerify: () => void;
  /**
   * Called on cancelling, on leaving for support, after a successful reset and after one with an
   * unknown outcome. After other failures the sheet stays open with the choice kept.
   */
  close: () => void;
}

/** Lets a user whose state isn't served show another document, since they may have moved. */
export function ChangeKYCLevelTips({ failedReason, goToVerify, close }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Undefined until the user chooses, which keeps the confirm button disabled.
  const [kind, setKind] = useState<KycDocType>();
  const reset = () => {
    if (!kind) return;
    ProgressHud.during(IdentityService.resetKycLevel2(kind)).subscribe({
      next: () => {
        // The sheet closes first, so that this call can't affect what `goToVerify` opens.
        close();
        goToVerify();
      },
      error: (error) => {
        const { serverMessage } = ErrorGenerate.formatterError(error);
        // Tested before the other cases, because this refusal needs its own advice: write to
        // support rather than try again.
        if (serverMessage.startsWith(TOO_OFTEN)) toast(`Unsupported states, please send email to ${SUPPORT_EMAIL}`);
        else if (isOutcomeUnknown(error)) {
          // The user can reset the check only a few times, so they aren't asked to try again.
          refreshKycData();
          close();
          tellOutcomeUnknown({ text: $st('kyc_reset_unknown') });
        } else toastError(error);
      },
    });
  };
  return (
    <SheetContentWrap
      title={$st('kyc_certify_failed')}
      content={
        <>
          <Text style={styles.text}>{failedReason}</Text>
          <DocumentChoice value={kind} onChange={setKind} />
          <Text style={[styles.text, styles.money]}>{$st('kyc_refused_money')}</Text>
          <SupportLink onLeave={close} />
        </>
      }
      cancelButton={$st('button_cancel')}
      onCancel={close}
      confirmButton={$st('button_verify')}
      confirmDisabled={!kind}
      onConfirm={reset}
    />
  );
}
