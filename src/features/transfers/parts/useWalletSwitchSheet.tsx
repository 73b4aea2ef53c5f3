import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { transferIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { gap: 14 },
    icon: { alignSelf: 'center' },
    text: { fontSize: 14, lineHeight: 20, color: theme.accent },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    chains: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    chain: { paddingHorizontal: 12, paddingVertical: 6, borderRadius: 16, backgroundColor: theme.c_F8F9FB_26282C },
  });

function WalletSwitchTip({ chains }: { chains: readonly string[] }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View testID={transferIds.walletSwitch} style={styles.box}>
      <Icon name="wallet" size={64} color={theme.colorPrimary} style={styles.icon} />
      <Text style={styles.text}>{$st('wallet_switch_content')}</Text>
      <Text style={styles.small}>{$st('wallet_switch_about_chain')}</Text>
      <View style={styles.chains}>
        {chains.map((chain) => (
          <View key={chain} style={styles.chain}>
            <Text style={styles.text}>{chain}</Text>
          </View>
        ))}
      </View>
      <Text style={styles.text}>{$st('wallet_switch_des_1')}</Text>
      <Text style={styles.text}>{$st('wallet_switch_des_2')}</Text>
    </View>
  );
}

/** Opens a sheet that tells on which chains the user's addresses are new. */
export function useWalletSwitchSheet(): (chains: readonly string[]) => void {
  const $st = useStr();
  const { open } = useSheetWithUI();
  return useCallback(
    (chains) =>
      open({
        title: $st('wallet_switch_multi_chain_title'),
        getContent: () => <WalletSwitchTip chains={chains} />,
        okText: $st('trade_got_it'),
        onOk: ({ onClose }) => onClose(),
      }),
    [open, $st],
  );
}
