/*
 * Shows two sums side by side: what the investments are worth now and what the last day earned.
 * Balances are valued with live prices, day profits by `structuredDayProfit`, and both dollar sums
 * are then multiplied by the user's exchange rate. A press on the day's profit opens the sheet
 * that explains it.
 */
import { StyleSheet, View } from 'react-native';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useCoinsTickers } from '@/core/market/useCoinsTickers';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { WireDualWallet } from '@/lib/earn/wireDual';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Card } from '@/ui/layout/Card';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { dualOverviewIds } from '../testIds';
import { useDayProfitSheet } from './DayProfitSheet';
import { structuredDayProfit, structuredInvested } from './overviewFigures';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 16 },
    part: { flex: 1 },
    line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    name: { flexShrink: 1, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { marginTop: 4, fontSize: 18, lineHeight: 25, fontWeight: '700', color: theme.accent },
  });

/** Current worth of the user's investments and the profit of the last day, in the user's currency. */
export function StructuredOverviewHeaderCard({ balance, day_profit_list: profits }: WireDualWallet) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const colorOf = useGainColor();
  const openDay = useDayProfitSheet();
  const { currency, exchangeRate } = useExchangeRate();
  // Follows the prices of just the coins in the balance, so the worth changes with the market
  // between two readings of the wallet.
  const priceOf = useCoinsTickers(balance.map(({ coin }) => coin));
  // Can be undefined, hence the `?.` below: `amountText` then gets no amount, rather than a zero
  // that would look like an empty wallet.
  const invested = structuredInvested(balance, priceOf);
  // The unit is left out of the sums because the user's currency already stands in the label above
  // each.
  const money = { unit: false, money: true } as const;
  // A profit of 10 dollars at a rate of 0.9 becomes 9 with its sign. 'USD' is still passed after
  // the conversion, but the unit isn't shown. The colour is derived from this finished text, so it
  // agrees with the figure on the screen.
  const day = amountText(structuredDayProfit(profits).mul(exchangeRate), 'USD', { ...money, sign: true });
  return (
    <Card>
      <View style={styles.row}>
        <View style={styles.part}>
          <Text style={styles.name}>{$st('structured_overview_sum_invest', { coin: currency })}</Text>
          <Text testID={dualOverviewIds.invested} style={styles.value}>
            {amountText(invested?.mul(exchangeRate), 'USD', money)}
          </Text>
        </View>
        <TouchableOpacity testID={dualOverviewIds.dayInfo} style={styles.part} onPress={() => openDay(profits)}>
          <View style={styles.line}>
            <Text style={styles.name}>{`${$st('structured_overview_24h_profit')} (${currency})`}</Text>
            <Icon name="info" size={14} color={theme.accentSub} />
          </View>
          <Text testID={dualOverviewIds.day} style={[styles.value, { color: colorOf(day) ?? theme.accent }]}>
            {day}
          </Text>
        </TouchableOpacity>
      </View>
    </Card>
  );
}
