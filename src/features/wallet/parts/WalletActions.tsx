/*
 * Draws the wallet's four main actions as a row of round buttons with text below. A single table
 * holds what differs between them, and one piece of markup draws them all. Buying navigates to
 * another screen, while the other three open sheets through hooks that are told the user came from
 * the account page.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useSendReceiveSheet } from '@/features/transfers';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { walletIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      marginTop: 16,
      paddingTop: 16,
      flexDirection: 'row',
      alignItems: 'flex-start',
      borderTopWidth: 1,
      borderTopColor: theme.divider,
    },
    action: { flex: 1, alignItems: 'center', gap: 6 },
    circle: {
      width: 36,
      height: 36,
      borderRadius: 18,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primarySub,
    },
    text: { fontSize: 11, lineHeight: 15, textAlign: 'center', color: theme.accent },
  });

/** Buttons for buying, depositing, withdrawing and sending. */
export function WalletActions() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { showDepositWithdrawSheet } = useDepositWithdrawSheet('account');
  const { showSendReceiveSheet } = useSendReceiveSheet('account');
  // `name` serves as React key and as part of the test id, so it must be unique within the row.
  // `as const` keeps the icon names and translation keys as literal types instead of widening them
  // to plain strings.
  const actions = [
    {
      name: 'buy',
      icon: 'card',
      text: 'wallet_credit_card_buy_crypto',
      // Deposit and withdraw share one function, and `true` asks for the withdrawal. The arrow
      // around the deposit call matters: `act` goes straight to `onPress`, so the bare function
      // would receive the press event as its first argument, in the place of that flag.
      act: () => navigate(MainRouterName.BuyCryptoChooseAsset, { app_enter_from: 'account' }),
    },
    { name: 'deposit', icon: 'download', text: 'balance_deposit_title', act: () => showDepositWithdrawSheet() },
    { name: 'withdraw', icon: 'upload', text: 'balance_withdraw_title', act: () => showDepositWithdrawSheet(true) },
    { name: 'send', icon: 'swapVertical', text: 'balance_send_and_receive', act: showSendReceiveSheet },
  ] as const;
  return (
    <View style={styles.row}>
      {actions.map(({ name, icon, text, act }) => (
        <TouchableOpacity key={name} testID={walletIds.action(name)} style={styles.action} onPress={act}>
          <View style={styles.circle}>
            <Icon name={icon} size={18} color={theme.primary} />
          </View>
          <Text style={styles.text}>{$st(text)}</Text>
        </TouchableOpacity>
      ))}
    </View>
  );
}
