/*
 * Shows what the bots of one type have invested and what they earned in 24 hours. The parent
 * supplies figures already summed by walletFigures; this card only picks units, converts and
 * colours. Coin-margined bots show the investment in the user's currency with a note below, the
 * others show it in USDT.
 */
import { StyleSheet, View } from 'react-native';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { LiveData } from '@/core/useLive';
import { amountText } from '@/lib/common/figures';
import type { ArbitrageOrderType } from '@/lib/trade/wireArbitrage';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { isCoinMargined, unitOf, type walletFigures } from './figures';
import { OverviewCard } from './OverviewCard';
import { arbitrageOverviewIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    figures: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
    right: { flexShrink: 1, alignItems: 'flex-end' },
    profit: { textAlign: 'right' },
    name: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { marginTop: 4, fontSize: 18, lineHeight: 25, fontWeight: '700', color: theme.accent },
    note: {
      marginTop: 12,
      paddingTop: 12,
      fontSize: 12,
      lineHeight: 17,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: theme.divider,
      color: theme.accentSub,
    },
  });

interface Props {
  type: ArbitrageOrderType;
  wallet: LiveData<ReturnType<typeof walletFigures>>;
}

export function ArbitrageWalletCard({ type, wallet: { data } }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { currency, exchangeRate } = useExchangeRate();
  // Governs the conversion, the unit in the label and the note together, so these three can't
  // disagree.
  const inCurrency = isCoinMargined(type);
  // The empty object lets the destructuring work before the wallet has loaded; both figures are
  // then undefined.
  const { investment, dayProfit } = data ?? {};
  // The unit is left off because the label above already names it. At an exchange rate of 2, a
  // coin-margined investment of 100.1 is formatted from 200.2, whereas a USDT one is formatted as
  // it is.
  const invested = amountText(inCurrency ? investment?.mul(exchangeRate) : investment, 'USD', { unit: false });
  // Never converted: walletFigures sums only profits in the coin that unitOf returns, so the same
  // function has to name the unit here.
  const profit = amountText(dayProfit, unitOf(type), { sign: true });
  const color = { color: useGainColor()(profit) };
  return (
    <OverviewCard>
      <View style={styles.figures}>
        <View>
          <Text style={styles.name}>{`${$st('arbitrage_total_invest')} (${inCurrency ? currency : 'USDT'})`}</Text>
          <Text testID={arbitrageOverviewIds.invested} style={styles.value}>
            {invested}
          </Text>
        </View>
        <View style={styles.right}>
          <Text style={styles.name}>{$st('arbitrage_24h_pnl')}</Text>
          <Text testID={arbitrageOverviewIds.dayProfit} style={[styles.value, styles.profit, color]}>
            {profit}
          </Text>
        </View>
      </View>
      {inCurrency && <Text style={styles.note}>{$st('cm_fsa_wallet_desc')}</Text>}
    </OverviewCard>
  );
}
