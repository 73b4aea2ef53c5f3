/*
 * Offers two rows, receive and send, and puts the same two checks before both. A press first goes
 * through the identity check and then through the one for the social security number; the action
 * from the props runs at the end of that chain. The identity status feeds both the hint above the
 * rows and the guide that opens on a press.
 */
import { StyleSheet, View } from 'react-native';
import { useFreshKycData } from '@/core/account/kycData';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useDWKycStatus, useKycSheetLogicProxy, useSSNCallback } from '@/features/identity';
import { SettingItemRow } from '@/ui/rows/SettingItemRow';
import { Text } from '@/ui/text/Text';
import { transferIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginBottom: 8, fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
    rows: { marginTop: 8 },
    row: { paddingHorizontal: 0 },
    dim: { opacity: 0.5 },
  });

/**
 * The sheet doesn't navigate by itself: the owner does so in onReceive and onSend. onClose is also
 * handed to the identity hooks, which use it when they lead the user elsewhere.
 */
interface Props {
  onReceive: () => void;
  onSend: () => void;
  onClose: () => void;
}

/** Sheet for receiving and sending crypto. Users who aren't verified are led to what is missing. */
export function SendReceiveSheet({ onReceive, onSend, onClose }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  useFreshKycData();
  const whenNumberKnown = useSSNCallback();
  const { needKyc, isKYCReviewing, kycTips } = useDWKycStatus({
    pageName: 'deposit',
    onKycTipsPress: whenNumberKnown,
    onTipsPressCallback: onClose,
  });
  const { kycSheetLogicProxy: whenVerified } = useKycSheetLogicProxy({
    showGuide: needKyc,
    isReviewing: isKYCReviewing,
    beforeGuide: onClose,
  });
  // Returns a handler, so nothing is checked while rendering. Pressing "send" runs whenVerified,
  // then whenNumberKnown, then onSend; if either check doesn't go on, onSend isn't called.
  const guarded = (act: () => void) => () => whenVerified(() => whenNumberKnown(act));
  return (
    <View>
      <Text style={styles.text}>{$st('balance_send_and_receive_0_fees')}</Text>
      {needKyc && !isKYCReviewing && kycTips}
      <View style={styles.rows}>
        <SettingItemRow
          icon="qrCode"
          text={$st('send_receive_crypto_receive_title')}
          testID={transferIds.receive}
          style={[styles.row, isKYCReviewing && styles.dim]}
          onPress={guarded(onReceive)}
        />
        <SettingItemRow
          icon="arrowUpRight"
          text={$st('send_receive_crypto_send_title')}
          testID={transferIds.send}
          style={styles.row}
          onPress={guarded(onSend)}
        />
      </View>
    </View>
  );
}
