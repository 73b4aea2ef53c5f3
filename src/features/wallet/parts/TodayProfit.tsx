/*
 * Shows today's profit as one line, with the amount converted at the current exchange rate and the
 * percentage in brackets. While no profit is known, a dash takes their place.
 */
import { StyleSheet } from 'react-native';
import { useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { convertedAmount } from '@/ui/numbers/convertedAmount';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { HIDDEN_AMOUNT } from '@/ui/text/hiddenAmount';
import { Text } from '@/ui/text/Text';
import type { Profit } from '../hooks/useWalletFigures';
import { walletIds } from '../testIds';

const styles = StyleSheet.create({ line: { marginTop: 8, fontSize: 12, lineHeight: 17 } });

/** Today's profit in the display currency. */
export function TodayProfit({ profit, isShown }: { profit: Profit | undefined; isShown: boolean }) {
  const theme = useTheme();
  const $st = useStr();
  const rate = useExchangeRate();
  const figures = profit
    ? `${convertedAmount(profit.usd, rate, { sign: true })} (${percentText(profit.percent, { sign: true })})`
    : '-';
  // The colour is chosen from the finished text, dash included, so it goes with what is written.
  const color = useGainColor()(figures);
  // When balances are hidden the line turns to the neutral colour as well, because a gain or loss
  // colour would still give away the sign.
  return (
    <Text style={[styles.line, { color: isShown ? color : theme.accentSub }]} testID={walletIds.today}>
      {`${$st('today_profit')}: ${isShown ? figures : HIDDEN_AMOUNT}`}
    </Text>
  );
}
