/*
 * Shows the price gap between two markets and, for a valid limit, whether a bot with it would
 * trade at this gap or wait. The gap is a fraction and the limit is text in percent, so the limit
 * goes through `gapFraction` before the two are compared.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ANY_GAP, gapFraction, gapLimitError } from '@/lib/bot-trading/arbitrage/gapLimit';
import { gapText, useFSAPriceGap } from '@/lib/bot-trading/arbitrage/priceGap';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { Text } from '@/ui/text/Text';
import { arbitrageIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginTop: 6, marginHorizontal: 4, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    gap: { fontWeight: '700', color: theme.accent },
    good: { color: theme.increase },
  });

interface Props {
  spot: PairName;
  swap: PairName;
  /** Price gap in percent, as typed. The text says whether a bot with this limit would trade now. */
  limit: string;
  isClosing?: boolean;
}

/** Current price gap, and whether a bot with a certain limit would trade now. */
export function GapNow({ spot, swap, limit, isClosing = false }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The gap is asked for the side on which the bot trades: the third argument is true for opening
  // and false for closing.
  const gap = useFSAPriceGap(spot, swap, !isClosing, usePageFocused());
  // Both comparisons are strict, so a gap equal to the limit waits. With a limit of 0.3 and a gap
  // of 0.2%, an opening bot waits, as 0.002 isn't above 0.003, while a closing one sells.
  const isWithin = (bound: string) => limit === ANY_GAP || (isClosing ? gap?.lt(bound) : gap?.gt(bound));
  const tradesNow = isClosing ? 'fsa_gap_sells_now' : 'fsa_gap_trades_now';
  // `undefined` means that there is no verdict, and hides that part of the text; `false` shows
  // that the bot waits. A gap of 0 is still an object, so it counts as known.
  const trades = gap && !gapLimitError(limit, $st) ? isWithin(gapFraction(limit)) : undefined;
  return (
    <Text style={styles.text} testID={arbitrageIds.gapNow}>
      {$st('cross_time_price_offset_now')} <Text style={styles.gap}>{gapText(gap)}</Text>
      {trades !== undefined && (
        <Text style={trades && styles.good}>{` · ${$st(trades ? tradesNow : 'fsa_gap_waits')}`}</Text>
      )}
    </Text>
  );
}
