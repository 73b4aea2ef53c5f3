/*
 * Draws what stands above the coin rows: the account tab's header, the identity banner, the tips
 * on moving accounts, the wallet card and a title bar with a button for more settings. The tip on
 * tradable quantities and the column titles follow when `hasRows` is true, as both speak of rows
 * that an empty list lacks. The column titles take their widths from the same hook as the rows.
 * Pressing the button opens the balance settings in a sheet.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { AccountMoveTips } from '@/features/account-move';
import { KycEntryBanner } from '@/features/identity';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { walletIds } from '../testIds';
import { AccountTabHeader } from './AccountTabHeader';
import { BalanceSettingsSheet } from './BalanceSettingsSheet';
import { useColumnWidths } from './SpotBalanceRow';
import { TradableQuantityTip } from './TradableQuantityTip';
import { WalletCard } from './WalletCard';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    banner: { marginHorizontal: 14 },
    bar: { marginTop: 20, marginBottom: 8, paddingHorizontal: 24, flexDirection: 'row', alignItems: 'center' },
    title: { flex: 1, fontSize: 16, fontWeight: '700', color: theme.accent },
    more: { flexDirection: 'row', alignItems: 'center', gap: 2 },
    moreText: { fontSize: 14, color: theme.accent },
    columns: { flexDirection: 'row', paddingHorizontal: 26, paddingTop: 4, paddingBottom: 6 },
    column: { fontSize: 11, color: theme.accentSub },
    coin: { flex: 1 },
    figures: { textAlign: 'right' },
  });

/**
 * Titles line up with the figures below because both sides use `useColumnWidths`, and because the
 * 26 points of padding here equal a row's margin of 14 plus its padding of 12. Change one of these
 * and the other has to follow.
 */
function BalanceColumnHeader() {
  const { amount, worth } = useColumnWidths();
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.columns}>
      <Text style={[styles.column, styles.coin]}>{$st('deposit_order_coin_title')}</Text>
      <Text style={[styles.column, styles.figures, { width: amount }]}>{$st('deposit_order_quantity_title')}</Text>
      <Text style={[styles.column, styles.figures, { width: worth }]}>{$st('balance')}</Text>
    </View>
  );
}

/** Everything that stands above the list of coins. */
export function SpotBalanceListHeader({ hasRows }: { hasRows: boolean }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { open } = useSheetWithUI();
  // The settings get the sheet's own `onClose`, so they can close the sheet that holds them. The
  // sheet's close handler does nothing but call the function that it is handed.
  const openSettings = () =>
    open({
      title: $st('wallet_more_settings'),
      getContent: ({ onClose }) => <BalanceSettingsSheet onClose={onClose} />,
      onClose: ({ onClose }) => onClose(),
    });
  return (
    <>
      <AccountTabHeader />
      <KycEntryBanner pageName="account" style={styles.banner} />
      <AccountMoveTips />
      <WalletCard />
      <View style={styles.bar}>
        <Text role="heading" style={styles.title}>
          {$st('chart_marker_portfolio')}
        </Text>
        <TouchableOpacity
          testID={walletIds.more}
          accessibilityLabel={`${$st('more_setting')}: ${$st('chart_marker_portfolio')}`}
          hitSlop={14}
          style={styles.more}
          onPress={openSettings}
        >
          <Text style={styles.moreText}>{$st('more_setting')}</Text>
          <Icon name="chevronDown" size={14} color={theme.accent} />
        </TouchableOpacity>
      </View>
      {hasRows && <TradableQuantityTip />}
      {hasRows && <BalanceColumnHeader />}
    </>
  );
}
