import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { changeExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { navigate } from '@/core/navigation/navigate';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import type { RecurringQuote } from '../quotes';
import { recurringIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    strip: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      marginTop: 10,
      paddingHorizontal: 12,
      paddingVertical: 8,
      borderRadius: 10,
      backgroundColor: theme.c_FFEBE0_26282C,
    },
    text: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.errorText },
    button: { paddingHorizontal: 10, paddingVertical: 5, borderRadius: 6, backgroundColor: theme.errorText },
    buttonText: { fontSize: 12, fontWeight: '700', color: theme.bg },
  });

export interface Funds {
  usdAvailable: string;
  usdtAvailable: string;
}

interface Props {
  base: string;
  /** Cost of one buy, in `quote`. */
  amount: string;
  quote: RecurringQuote;
  /** Least that a buy can cost. A user who has typed less isn't done yet, and needs no help. */
  least?: string;
  /** The user's balances; absent while they aren't known. */
  funds?: Funds;
  /** Whether the user can pay with the other kind of dollar. A bot that runs can't change its pair. */
  canSwitch?: boolean;
}

/**
 * Help below an amount that the balance can't pay: the user can pay with the other kind of dollar, or get more of this
 * one.
 */
export function BalanceHelp({ base, amount, quote, least, funds, canSwitch = true }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { showDepositSheet } = useDepositWithdrawSheet();
  const isInUsd = quote === 'USD';
  const other = useSymbol(base, isInUsd ? 'USDT' : 'USD');
  if (!funds || amount === '') return null;
  const { usdAvailable, usdtAvailable } = funds;
  const [own, others] = isInUsd ? [usdAvailable, usdtAvailable] : [usdtAvailable, usdAvailable];
  const sum = new SafeDecimal(amount);
  if (sum.lte(own) || sum.lt(least)) return null;

  const { insufficient_usd_switch, insufficient_usdt_switch, insufficient_usd_deposit, insufficient_usdt_receive } =
    AppReportEventName;
  const switchPair = canSwitch &&
    other &&
    sum.lte(others) && {
      event: isInUsd ? insufficient_usd_switch : insufficient_usdt_switch,
      text: $st(isInUsd ? 'aip_quote_usd_switch_to_usdt' : 'aip_quote_usdt_switch_to_usd', { base: other.baseDisplay }),
      button: $st('aip_quote_switch'),
      run: () => changeExchangeSymbolInfo(other),
    };
  const getMore = {
    event: isInUsd ? insufficient_usd_deposit : insufficient_usdt_receive,
    text: $st('aip_balance_too_low', { quote }),
    button: $st('aip_get_more'),
    run: () =>
      isInUsd
        ? showDepositSheet({ successButton: $st('debit_card_deposit_result_turn_to_recurring_buy') })
        : navigate('TradingBNEHelp', { lackingCount: sum.sub(own).toString(), quote }),
  };
  const { event, text, button, run } = switchPair || getMore;
  return (
    <TouchableOpacity
      testID={recurringIds.help}
      accessibilityRole="button"
      style={styles.strip}
      onPress={() => {
        void ReportManager.report(event);
        run();
      }}
    >
      <Icon name="warning" size={18} color={theme.errorText} />
      <Text style={styles.text}>{text}</Text>
      <View style={styles.button}>
        <Text style={styles.buttonText}>{button}</Text>
      </View>
    </TouchableOpacity>
  );
}
