/*
 * Shows a field for a code that is sent, with a button that sends it and counts down the wait.
 * SentCodeField leaves the sending, the counts and the wait to useCodeSending, and chooses between
 * sending at once, a sheet with both phone channels, and support. The two components at the end
 * supply its send function, one for a session step and one for a signed-in user's operation. The
 * id of a sent code goes up through changeCodeId.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, StyleSheet, View, type ViewStyle } from 'react-native';
import { map, NEVER, type Observable } from 'rxjs';
import { sendVerifyCode } from '@/core/account/verifyCodes';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { offerSupport, SupportLink } from '@/features/support';
import { type CodeIds, type CodeKind, VerifyCodeType, VerifyType } from '@/lib/account/verifyVocabulary';
import { toast } from '@/ui/overlays/toast';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { PageLink } from '../parts/PageLink';
import type { TwoStepVerifyParams } from '../routes';
import { verificationIds } from '../testIds';
import { CodeField, type CodeFieldProps, FieldButton } from './CodeField';
import { PhoneChannelSheet } from './ReVerifySheetView';
import { MOST_SENDS, type SentField, useCodeSending } from './useCodeSending';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    other: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 4, marginTop: 10, marginHorizontal: 15 },
    text: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

interface SentCodeProps extends CodeFieldProps {
  verifyType: CodeKind;
  /**
   * useCodeSending subscribes to this for each sending and waits for a value or an error. An
   * Observable that gives neither, such as NEVER, keeps the button busy and disabled.
   */
  send: (channel: VerifyCodeType) => Observable<CodeIds>;
  /** The service has just sent the first code by itself. */
  isFirstSent?: boolean;
  /** Sends the first code when the field is first shown. */
  autoSend?: boolean;
  /**
   * Gets an empty id if the answer holds none for the channel used, which useTypedCodes counts as
   * not sent.
   */
  changeCodeId: (id: string, field: SentField) => void;
  onSent?: (channel: VerifyCodeType) => void;
  style?: ViewStyle;
}

/** Field for a code that is sent to the user. They can have it sent again, and to a phone also by a call. */
export function SentCodeField({
  send,
  isFirstSent = false,
  autoSend = false,
  changeCodeId,
  onSent,
  style,
  ...field
}: SentCodeProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const appSheet = useAppSheet();
  // If the service refuses a code as too early, the hook keeps the channel and sends the code
  // itself at zero. Until then isOwed puts the remaining seconds in the hint.
  const { sendBy, sends, nextAt, secondsLeft, isSending, isOwed, hasWaited } = useCodeSending({
    send,
    isFirstSent,
    changeCodeId,
    onSent,
  });
  const isPhone = field.verifyType === VerifyType.sms_code;

  // Support is offered here when both channels are used up; with one left, the sheet still opens.
  // With isFirstSent, sms starts at 1, so two more texts and two calls reach the limits of 3 and
  // 2.
  const chooseChannel = () => {
    if (sends.sms >= MOST_SENDS.sms && sends.voice >= MOST_SENDS.voice) {
      offerSupport({ title: $st('waring'), content: $st('verify_failed_help_tip') }).subscribe();
      return;
    }
    const sheet = (
      <PhoneChannelSheet
        sends={sends}
        nextAt={nextAt}
        onClose={appSheet.dismissAll}
        onConfirm={(key) => {
          if (key === VerifyCodeType.sms || key === VerifyCodeType.voice) sendBy(key);
          else toast($st('verification_code_send_too_quick'));
          appSheet.dismissAll();
        }}
      />
    );
    appSheet.present(StackBottomSheetType.custom, sheet, [430]);
  };
  const sendFirst = () => sendBy(isPhone ? VerifyCodeType.sms : VerifyCodeType.email);
  const press = () => {
    Keyboard.dismiss();
    // The sum counts a text that the service sent by itself, so with isFirstSent even the first
    // press opens the sheet.
    if (isPhone && sends.sms + sends.voice > 0) chooseChannel();
    else sendFirst();
  };

  // sendFirst is new on each render, so as a dependency it would make the effect run again each
  // time. The effect event calls the latest one and leaves autoSend as the sole trigger.
  const sendByItself = useEffectEvent(sendFirst);
  useEffect(() => {
    if (autoSend) sendByItself();
  }, [autoSend]);

  const isWaiting = secondsLeft > 0 && !isSending;
  // nextAt stays 0 until a code was sent or refused as too early, so after another failure the
  // first label comes back. Later it keeps a past time, and the label offers to send again.
  const again = nextAt === 0 ? 'balance_withdraw_send' : 'kyc_reSend_verify_code';
  const label = isWaiting ? $st('account_verify_resend_time', { seconds: secondsLeft }) : $st(again);
  return (
    <View style={style}>
      <CodeField
        {...field}
        hint={isOwed && isWaiting ? $st('verification_code_comes_later', { seconds: secondsLeft }) : undefined}
        suffix={
          <FieldButton
            text={label}
            testID={verificationIds.sendCode(field.verifyType)}
            disabled={isSending || isWaiting}
            isBusy={isSending}
            onPress={press}
          />
        }
      />
      {hasWaited && (
        <View style={styles.other}>
          <Text style={styles.text}>{$st('title_can_not_receive_code')}</Text>
          {isPhone ? (
            <PageLink text={$st('kyc_change_verify_type')} testID={verificationIds.otherChannel} onPress={press} />
          ) : (
            <SupportLink params={{ isEmailLost: true }} />
          )}
        </View>
      )}
    </View>
  );
}

export type OwnCodeProps = Omit<SentCodeProps, 'send' | 'isFirstSent' | 'onSent'> & {
  /** What the code confirms, in the service's words. */
  action: string;
};

function useSending(action: string, purpose?: Parameters<typeof sendVerifyCode>[3]): SentCodeProps['send'] {
  const lang = useLocale();
  return (channel) => sendVerifyCode(action, [channel], lang, purpose).pipe(map(({ data }) => data));
}

/** Field for a code in a step of an account session. The service sends the first code together with the step. */
export function CodeVerifyItem({
  action,
  tokenData,
  beginAnew,
  ...props
}: OwnCodeProps & Pick<TwoStepVerifyParams, 'tokenData' | 'beginAnew'>) {
  const send = useSending(action, { session: tokenData });
  // If the session begins again, its new page replaces this one, and no code is sent from here.
  return <SentCodeField {...props} isFirstSent send={(channel) => (beginAnew?.() ? NEVER : send(channel))} />;
}

/** Field for a code with which a signed-in user confirms an operation or a transaction. */
export function EditVerifyCodeItem({ action, txnId, ...props }: OwnCodeProps & { txnId?: string }) {
  const $st = useStr();
  // Turns true with the first success. With a txnId, the first request has isResend false and the
  // next one true; without a txnId it stays false.
  const [isSent, setSent] = useState(false);
  return (
    <SentCodeField
      {...props}
      send={useSending(action, { txnId, isResend: isSent && Boolean(txnId) })}
      onSent={(channel) => {
        setSent(true);
        toast($st(channel === VerifyCodeType.voice ? 'withdraw_request_voice_success' : 'withdraw_verify_code_sent'));
      }}
    />
  );
}
