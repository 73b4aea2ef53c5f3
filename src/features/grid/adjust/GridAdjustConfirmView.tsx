/*
 * Draws a summary of a grid change: the new range, the count, the profit per grid and what would
 * be traded at once. GridAdjustConfirmView gets the effect of the change from adjustmentEffect and
 * the loss from adjustmentLoss, then passes the effect to its smaller parts. Addition shows how
 * added money is divided, and Trade shows the coins bought or sold with the share of the base coin
 * before and after. It keeps no state, so a new price in the adjustment changes the figures on the
 * next render.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type AdjustmentEffect, adjustmentEffect } from '@/lib/bot-trading/grid/adjustmentEffect';
import type { GridAdjustment } from '@/lib/bot-trading/grid/GridAPProcessor';
import { profitPerGridDesc } from '@/lib/bot-trading/grid/profitPerGrid';
import { isNumber } from '@/lib/bot-trading/isNumber';
import { amountText, percentText, priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Notes } from '@/ui/text/Notes';
import { Text } from '@/ui/text/Text';
import { adjustmentLoss } from './adjustmentLoss';
import type { AdjustedGrid } from './adjustOperation';
import { adjustIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    trade: { marginTop: 14, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    title: { marginTop: 12, fontSize: 12, lineHeight: 16, color: theme.accentSub },
    share: { marginTop: 4, flexDirection: 'row', alignItems: 'center', gap: 10 },
    bar: { flex: 1, height: 9, borderRadius: 5, overflow: 'hidden', backgroundColor: theme.secondarySub },
    part: { height: '100%', backgroundColor: theme.primary },
    percent: { minWidth: 56, fontSize: 13, lineHeight: 18, textAlign: 'right', color: theme.accent },
    addition: { marginTop: 14, padding: 12, paddingTop: 6, borderRadius: 10, backgroundColor: theme.c_F8F9FB_1B1C1F },
    warning: { marginTop: 14 },
    added: { color: theme.increase },
  });

/** How much of a grid is in its base coin. */
function BasePercentBar({ title, percent }: { title: string; percent: SafeDecimal | undefined }) {
  const styles = useStyle(createStyles);
  // An unknown share leaves out the whole bar, title included, instead of drawing it as empty. A
  // share of zero is still an object and gets its bar. The return stands after the hook, which has
  // to run on every render.
  if (!percent) return null;
  // The share is a fraction, so 0.25 becomes 25 for the text and a width of 25% for the filled
  // part.
  const text = percentText(percent.mul(100));
  return (
    <View>
      <Text style={styles.title}>{title}</Text>
      <View style={styles.share}>
        <View style={styles.bar}>
          <View style={[styles.part, { width: `${percent.mul(100).toNumber()}%` }]} />
        </View>
        <Text style={styles.percent}>{text}</Text>
      </View>
    </View>
  );
}

interface Props extends Pick<AdjustedGrid, 'bot'> {
  adjustInfo: GridAdjustment;
}

function Trade({ effect, bot }: Pick<Props, 'bot'> & { effect: AdjustmentEffect }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { baseDisplay: base } = bot;
  const { buys, sells, shareBefore, shareAfter } = effect;
  // Purchases take precedence, and sales are named only if nothing is bought. With buys 0 and
  // sells 0.3 the line tells of a sale of 0.3. If both are 0, the amount is 0 and the line is
  // dropped, while the bars remain.
  const [text, amount] = buys.gt(0)
    ? (['grid_adjust_params_confirm_base_buy', buys] as const)
    : (['grid_adjust_params_confirm_base_sell', sells] as const);
  return (
    <View>
      {amount.gt(0) && (
        <Text testID={adjustIds.trade} style={styles.trade}>
          {$st(text, { amount: amountText(amount, base) })}
        </Text>
      )}
      <BasePercentBar title={$st('grid_adjust_params_confirm_base_percent_1', { base })} percent={shareBefore} />
      <BasePercentBar title={$st('grid_adjust_params_confirm_base_percent_2', { base })} percent={shareAfter} />
    </View>
  );
}

/** Where the added coins go. */
function Addition({ effect, adjustInfo, bot }: Props & { effect: AdjustmentEffect }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { baseDisplay: base, quote } = bot;
  // The added sum is rounded up, as it is in the sheets that ask for it, so that the same amount
  // is read everywhere. The two rows below it show the part that becomes base coins and the part
  // that stays in the quote coin.
  return (
    <View testID={adjustIds.addition} style={styles.addition}>
      <LeftRightTextRow
        leftText={$st('grid_adjust_params_add_position_expected')}
        rightText={amountText(adjustInfo.addQuoteAmount, quote, { rounding: SafeDecimal.ROUND_CEIL })}
        rightTextStyle={styles.added}
      />
      <LeftRightTextRow
        leftText={$st('grid_adjust_params_buy_in_base_amount', { base })}
        rightText={amountText(effect.addedBase, base)}
      />
      <LeftRightTextRow
        leftText={$st('grid_position_open_position_quote_amount', { quote })}
        rightText={amountText(effect.addedQuote, quote)}
      />
    </View>
  );
}

/** The new prices and what they do to the grid at once. */
export function GridAdjustConfirmView({ adjustInfo, bot }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { params, addQuoteAmount } = adjustInfo;
  // There may be no effect. Then the trade, the addition and the warning are all left out, and the
  // range, count and profit are still shown.
  const effect = adjustmentEffect(adjustInfo, bot);
  const loss = effect && adjustmentLoss(adjustInfo, effect, bot);
  // Without an addition, Trade is shown whenever there is an effect. With one, Addition already
  // tells what is bought, so Trade joins it only if coins are sold as well. For example, adding 50
  // with sells at 0 shows Addition alone, and with sells at 0.2 it shows both. A profit that has
  // no description is replaced by the sign for an unknown figure, so the row isn't blank.
  return (
    <View>
      <LeftRightTextRow
        leftText={$st('grid_adjust_price_range')}
        rightText={`${priceText(params.bottom, { exact: true })} - ${priceText(params.top, { exact: true })} ${bot.quote}`}
      />
      <LeftRightTextRow leftText={$st('gird_row_count')} rightText={params.count} />
      <LeftRightTextRow
        leftText={$st('grid_adjust_profit_per_grid')}
        rightText={profitPerGridDesc(params.profitPerGrid) || UNKNOWN_FIGURE}
      />
      {effect && isNumber(addQuoteAmount) && <Addition effect={effect} adjustInfo={adjustInfo} bot={bot} />}
      {effect && (!isNumber(addQuoteAmount) || effect.sells.gt(0)) && <Trade effect={effect} bot={bot} />}
      {loss && (
        <View style={styles.warning}>
          <Notes
            isWarning
            testID={adjustIds.warning}
            lines={[$st(loss.text, { amount: amountText(loss.amount, bot.quote), base: bot.baseDisplay })]}
          />
        </View>
      )}
    </View>
  );
}
