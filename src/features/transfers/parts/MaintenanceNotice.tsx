import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { helpCentreUrl } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { getCurrencyDisplayName } from '@/core/wallet/chains';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { openURL } from '@/platform/openURL';
import { PButton } from '@/ui/buttons/PButton';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { transferIds } from '../testIds';

const PLANS = '/hc/en-us/sections/wallet-upgrade-and-maintenance';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { alignItems: 'center', gap: 10, padding: 20, borderRadius: 12, backgroundColor: theme.c_FFF1EA_1 },
    title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accent },
  });

interface Props {
  coin: DWCoinInfo;
  type: 'deposit' | 'withdraw';
}

/** Notice in place of an address or form, while deposits or withdrawals of a coin are closed for maintenance. */
export function MaintenanceNotice({ coin, type }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const helpCentre = helpCentreUrl();
  const what = $st('deposit_maintain_title', { currency: getCurrencyDisplayName(coin, $st) });
  const meanwhile = $st(type === 'deposit' ? 'deposit_maintain_content' : 'withdraw_maintain_content');
  return (
    <View testID={transferIds.maintenance} style={styles.box}>
      <Icon name="warning" size={28} color={theme.colorPrimary} />
      <Text style={styles.title}>{$st('address_maintenance_title')}</Text>
      <Text style={styles.text}>{`${what}. ${meanwhile}`}</Text>
      {helpCentre !== '' && (
        <PButton small text={$st('address_maintenance_button')} onPress={() => openURL(helpCentre + PLANS)} />
      )}
    </View>
  );
}
