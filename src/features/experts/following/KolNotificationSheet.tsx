/*
 * Shows one switch for each way of being told about an expert and sends a change to the server as
 * soon as a switch is moved. The sheet starts from the status it is given and then keeps its own
 * copy. That copy, and through `onChange` the caller's, is updated only after the server has
 * accepted a change, so a failed request leaves the switch where it was.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { expertCalls } from '@/lib/trade/api/expertCalls';
import type { WireNotifications } from '@/lib/trade/wireExperts';
import type { MessageKey } from '@/locales/en';
import { ZorvikSwitch } from '@/ui/choices/ZorvikSwitch';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast, toastError } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { expertIds } from '../testIds';
import { NotificationsTypeEnum } from './useKolNotificationStatus';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tips: { fontSize: 14, lineHeight: 20, color: theme.accentSub },
    row: { marginTop: 18, flexDirection: 'row', alignItems: 'center', gap: 16 },
    texts: { flex: 1 },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '500', color: theme.accent },
    text: { marginTop: 2, fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/**
 * Being a full record of the enum, this table stops compiling when a new kind of notification has
 * no texts.
 */
const TEXTS: Readonly<Record<NotificationsTypeEnum, readonly [title: MessageKey, text: MessageKey]>> = {
  app: ['kol_notifications_app_title', 'kol_notifications_app_content'],
  sms: ['kol_notifications_sms_title', 'kol_notifications_sms_content'],
};

interface Props {
  userId: string;
  status: WireNotifications;
  /** Whether to offer text messages: only experts who show their bots have them. */
  withSms: boolean;
  /**
   * Gets only the kind that changed, so the caller has to merge it into the status it holds.
   */
  onChange: (change: Partial<WireNotifications>) => void;
}

/** Sheet that sets how the user hears of an expert whom they follow. */
export function KolNotificationSheet({ userId, status, withSms, onChange }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { membership } = useAccountInfo();
  // The prop only sets the first value. Later changes of `status` don't reach an open sheet, which
  // relies on its own updates.
  const [shown, setShown] = useState(status);
  const change = (type: NotificationsTypeEnum, isOn: boolean) => {
    // Only turning text messages on needs a VIP level; a user whose level has lapsed can still
    // turn them off. A missing membership counts as vip0.
    if (type === NotificationsTypeEnum.sms && isOn && (membership?.vipLevel ?? 'vip0') === 'vip0') {
      toast($st('kol_notifications_sms_need_vip_tips'));
      return;
    }
    // The server keeps 1 and 0, not booleans.
    const value = isOn ? 1 : 0;
    ProgressHud.during(expertCalls.changeNotifications(userId, type, value)).subscribe({
      next: () => {
        // Merges into the latest state, so answers to two quick changes, one for each switch,
        // don't overwrite each other.
        setShown((before) => ({ ...before, [type]: value }));
        onChange({ [type]: value });
      },
      // After a lost answer the change may have gone through, so the user is told that the outcome
      // is unknown and not that it failed.
      error: (failure) => (isOutcomeUnknown(failure) ? toast($st('outcome_unknown')) : toastError(failure)),
    });
  };
  // The order here is the order of the rows.
  const types = withSms ? [NotificationsTypeEnum.app, NotificationsTypeEnum.sms] : [NotificationsTypeEnum.app];
  return (
    <View>
      <Text style={styles.tips}>{$st('kol_notifications_tips')}</Text>
      {types.map((type) => {
        const [title, text] = TEXTS[type];
        return (
          <View key={type} style={styles.row}>
            <View style={styles.texts}>
              <Text style={styles.title}>{$st(title)}</Text>
              <Text style={styles.text}>{$st(text)}</Text>
            </View>
            <ZorvikSwitch
              testID={expertIds.told(type)}
              accessibilityLabel={$st(title)}
              value={shown[type] === 1}
              onValueChange={(isOn) => change(type, isOn)}
            />
          </View>
        );
      })}
    </View>
  );
}
