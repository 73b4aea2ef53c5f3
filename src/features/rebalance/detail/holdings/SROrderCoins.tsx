/*
 * Draws the card that lists a bot's coins, one row per holding: icon, amount, worth in the quote
 * coin, a bar for the share and the share as text. Amounts, worths and shares arrive already
 * calculated in `coins`; the rows only turn them into texts and widths. A button to return
 * leftovers stands below the rows, and only when the caller passes `onAllocate`.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, percentText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { PercentBar } from '@/ui/charts/PercentBar';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Text } from '@/ui/text/Text';
import { percentOf, shareText } from '../../coins/portfolioChanges';
import { rebalanceDetailIds } from '../testIds';
import type { Holding } from './holdings';
import { Section } from './Section';

/**
 * The target mark lies over the bar: `left` takes the target share as a percentage, and the margin
 * of -1 moves the mark back by half its width of 2, so that its middle stands at the share. The
 * negative `top` and `bottom` let it stick out of the bar by 3 points on either side.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 10 },
    line: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: theme.divider },
    // All labels are equally wide, so that the bars of all rows begin at one line.
    label: { width: '46%', minWidth: 150, flexDirection: 'row', alignItems: 'center', gap: 8 },
    texts: { flex: 1 },
    amount: { fontSize: 12, lineHeight: 17, fontWeight: '500', color: theme.accent },
    small: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
    bar: { flex: 1 },
    target: { position: 'absolute', top: -3, bottom: -3, width: 2, marginLeft: -1, backgroundColor: theme.accent },
    shares: { width: 56, alignItems: 'flex-end' },
    share: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: theme.accent },
    allocate: { height: 48, alignItems: 'center', justifyContent: 'center' },
    allocateText: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.primary },
  });

/** A holding with its colour in the ring of all coins. */
export interface ColoredHolding extends Holding {
  /**
   * Also fills the coin's bar, so that a row can be matched with its part of the ring.
   */
  color: string;
}

interface ItemProps {
  coin: ColoredHolding;
  /**
   * The coin in which worths are given. The row of this coin itself has no second line, since its
   * amount is already its worth.
   */
  quote: string;
  /**
   * The first row has no dividing line above it.
   */
  isFirst: boolean;
}

/** Row of a coin that the bot holds. A mark on the bar shows the coin's target share. */
function SROrderCoinItem({ coin, quote, isFirst }: ItemProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // A missing `target` leaves out both the mark and the small text below the share. A target of 0
  // still shows both, because the checks compare with undefined and not with falsy values.
  const { base, baseDisplay, amount, value, share, target } = coin;
  // A share is a fraction: 0.70454 becomes 70.45. A missing share stays undefined, which gives an
  // empty bar and the sign for an unknown figure. A share of exactly 0 is still an object,
  // therefore truthy, and is written as a number.
  const percent = share?.mul(100).toDP(2);
  return (
    <View testID={rebalanceDetailIds.held(base)} style={[styles.row, !isFirst && styles.line]}>
      <View style={styles.label}>
        <IconCoinMarket target={base} size={20} isLeverage={coin.isLeverage} />
        <View style={styles.texts}>
          <Text style={styles.amount}>
            {amountText(amount, baseDisplay, { unit: false })} {baseDisplay}
          </Text>
          {base !== quote && (
            <Text style={styles.small}>
              = {amountText(value, quote, { unit: false })} {quote}
            </Text>
          )}
        </View>
      </View>
      <View style={styles.bar}>
        <PercentBar width="100%" percent={`${percent?.toNumber() ?? 0}%`} direction="left" color={coin.color} />
        {target !== undefined && <View style={[styles.target, { left: shareText(target) }]} />}
      </View>
      <View style={styles.shares}>
        <Text testID={rebalanceDetailIds.heldShare(base)} style={styles.share}>
          {percent ? percentText(percent) : UNKNOWN_FIGURE}
        </Text>
        {target !== undefined && <Text style={styles.small}>{$st('sr_target', { percent: percentOf(target) })}</Text>}
      </View>
    </View>
  );
}

interface Props {
  title: string;
  subTitle: string;
  coins: readonly ColoredHolding[];
  quote: string;
  /** Offers to return leftovers that are too small to be sold. */
  onAllocate?: () => void;
}

/** The coins that a bot holds. */
export function SROrderCoins({ title, subTitle, coins, quote, onAllocate }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <Section title={title} subTitle={subTitle}>
      {coins.map((coin, position) => (
        <SROrderCoinItem key={coin.base} coin={coin} quote={quote} isFirst={position === 0} />
      ))}
      {onAllocate && (
        <TouchableOpacity
          testID={rebalanceDetailIds.allocate}
          style={[styles.allocate, styles.line]}
          onPress={onAllocate}
        >
          <Text style={styles.allocateText}>{$st('sr_allocate_small_balance')}</Text>
        </TouchableOpacity>
      )}
    </Section>
  );
}
