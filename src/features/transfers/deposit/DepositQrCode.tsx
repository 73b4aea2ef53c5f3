import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { getMemoOrTag } from '@/core/wallet/chains';
import { useCoinOf } from '@/core/wallet/dwCoins';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { QrCode } from '@/ui/QrCode';
import { Text } from '@/ui/text/Text';
import { MaintenanceNotice } from '../parts/MaintenanceNotice';
import { depositIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { alignItems: 'center', gap: 16 },
    // An address is one word: without this, browsers would cut off its ends.
    text: { maxWidth: '100%', fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accent },
    warning: { color: theme.errorText },
  });

interface Props {
  coin: DWCoinInfo;
  address: string;
  tag?: string;
}

/**
 * QR code for a phone that sends the coins. The user has to type the memo there, as no wallet reads it from the code.
 */
export function DepositQrCode({ coin: { coinName, protocol, currency }, address, tag }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  useEffect(() => {
    const about = { type: 'qr_code', coin: coinName, chain: protocol };
    void ReportManager.report(AppReportEventName.deposit_coin_submit, about);
  }, [coinName, protocol]);
  // The sheet may stay open for long, so the coin's current state is looked up: its deposits may have closed meanwhile.
  const now = useCoinOf()(currency);
  if (now && !now.deposit_enabled) return <MaintenanceNotice coin={now} type="deposit" />;
  return (
    <View style={styles.box}>
      <QrCode text={address} testID={depositIds.qrCode} />
      <Text style={styles.text}>{address}</Text>
      {tag && (
        <Text style={[styles.text, styles.warning]}>
          {$st('deposit_qr_dialog_warning', { memo: tag, tag: getMemoOrTag(coinName) })}
        </Text>
      )}
    </View>
  );
}
