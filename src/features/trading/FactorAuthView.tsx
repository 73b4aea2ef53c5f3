/*
 * Content of a sheet that stands between a user with one factor and a movement of money. The list
 * picks the factor to add, and the checkbox silences the reminder for the day. Both feed the
 * confirm button, which either binds the chosen factor or goes on without it. The checkbox also
 * writes to storage at once, under the key that isSilentToday reads.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BindData, SafeVerifyType } from '@/core/account/secondFactorPrompt';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { RadioList } from '@/ui/choices/RadioList';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Text } from '@/ui/text/Text';
import { FACTOR_REMINDED_KEY } from './factorReminder';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginBottom: 12, fontSize: 14, lineHeight: 20, color: theme.colorTextAccent },
    tick: { marginTop: 16 },
  });

interface Props {
  /**
   * Factors to choose from; the first one is selected at the start. An empty list leaves no
   * factor, and confirming then continues instead of binding.
   */
  bindData: BindData['bindData'];
  /** Called when the user goes on with a single factor. */
  onContinue: () => void;
  onAbort: () => void;
  /** Called when the user wants to add the factor that they have chosen. */
  onBind: (factor: SafeVerifyType) => void;
}

/** Offers a user with a single factor to add another one, before money moves. */
export function FactorAuthView({ bindData, onContinue, onAbort, onBind }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [factor, setFactor] = useState(bindData[0]?.key);
  const [isSilent, setSilent] = useState(false);
  // Saved on the tick itself, not on confirm, so the choice holds even if the user then cancels.
  // Unticking stores "0", which isSilentToday reads as wanting reminders.
  const silence = (next: boolean) => {
    setSilent(next);
    void LocalStorageManager.set(FACTOR_REMINDED_KEY, next ? String(Date.now()) : '0');
  };
  // The text names the first factor that isn't "otp", whichever one is selected in the list.
  const other = bindData.find(({ key }) => key !== 'otp')?.key ?? '';
  return (
    <SheetContentWrap
      title={$st('bind_two_step_verify_title')}
      content={
        <View>
          <Text style={styles.text}>{$st('factor_auth_content', { type: other })}</Text>
          <RadioList items={bindData} defaultKey={factor} onChange={setFactor} />
          <Checkbox checked={isSilent} text={$st('notify_wont_today')} style={styles.tick} onChange={silence} />
        </View>
      }
      cancelButton={$st('button_cancel')}
      onCancel={onAbort}
      confirmButton={$st(isSilent ? 'factor_auth_trade' : 'google_authenticator_bind')}
      onConfirm={() => (isSilent || !factor ? onContinue() : onBind(factor))}
    />
  );
}
