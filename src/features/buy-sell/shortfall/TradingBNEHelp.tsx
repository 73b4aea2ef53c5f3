import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Text } from '@/ui/text/Text';
import { isSoldForDollars } from '../buy/buyCoins';
import { buyIds } from '../buy/testIds';
import { BuySellScreenName, openBuySell } from '../routes';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { padding: 16, gap: 12 },
    head: { marginBottom: 8, fontSize: 15, lineHeight: 22, color: theme.accent },
    row: {
      minHeight: 84,
      padding: 16,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 14,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    icon: {
      width: 44,
      height: 44,
      borderRadius: 22,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.primarySub,
    },
    texts: { flex: 1, gap: 2 },
    title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    text: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

interface ItemProps {
  name: string;
  icon: IconName;
  title: string;
  content: string;
  onPress: () => void;
}

function TradingBNEHelpItem({ name, icon, title, content, onPress }: ItemProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity testID={buyIds.help(name)} style={styles.row} onPress={onPress}>
      <View style={styles.icon}>
        <Icon name={icon} size={22} color={theme.primary} />
      </View>
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.text}>{content}</Text>
      </View>
      <Icon name="chevronRight" size={18} color={theme.accentSub} />
    </TouchableOpacity>
  );
}

/** For whoever has too little of a coin: how much is missing, and the ways to get it. */
export default function TradingBNEHelp() {
  const { lackingCount, quote = 'USDT' } = useRouteParams<'TradingBNEHelp'>();
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { showDepositSheet } = useDepositWithdrawSheet();
  const amount = amountText(lackingCount, quote, { rounding: SafeDecimal.ROUND_CEIL });
  const isSold = isSoldForDollars(quote);
  return (
    <TitledPage title={$st('form_get_more_coins', { coin: quote })}>
      <View style={styles.body}>
        <Text style={styles.head}>{$st('trading_balance_not_enough_tip_headerText', { amount })}</Text>
        <TradingBNEHelpItem
          name="swap"
          icon="swap"
          title={$st('trading_balance_not_enough_swap_title', { quote })}
          content={$st('trading_balance_not_enough_swap_content')}
          onPress={() => openBuySell(BuySellScreenName.convert, { to: quote })}
        />
        {isSold && (
          <TradingBNEHelpItem
            name="buy"
            icon="card"
            title={$st('trading_balance_not_enough_buy_title', { quote })}
            content={$st('trading_balance_not_enough_buy_content')}
            onPress={() => openBuySell(BuySellScreenName.buy, { to: quote })}
          />
        )}
        <TradingBNEHelpItem
          name="deposit"
          icon="dollar"
          title={$st('trading_balance_not_enough_deposit_title')}
          content={$st(
            isSold ? 'trading_balance_not_enough_deposit_first' : 'trading_balance_not_enough_deposit_content',
            { quote },
          )}
          onPress={showDepositSheet}
        />
      </View>
    </TitledPage>
  );
}
