/*
 * Builds the question that an owner answers before a running grid gets new prices, and sends the
 * change on a yes. confirmAdjustment hands confirmAtPrice a function that makes the question from
 * the latest price; questionOf then works out the effect, the loss and the warnings for that
 * price. The effect feeds the added amounts, the line with the immediate trade and the two bars.
 * The send step of each question uses the adjustment from which its texts were made.
 */
import { StyleSheet, View } from 'react-native';
import { BehaviorSubject } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type AdjustmentEffect, adjustmentEffect } from '@/lib/bot-trading/grid/adjustmentEffect';
import type { GridAdjustment } from '@/lib/bot-trading/grid/GridAPProcessor';
import { priceRangeComplianceCheck } from '@/lib/bot-trading/grid/priceCompliance';
import { profitPerGridDesc } from '@/lib/bot-trading/grid/profitPerGrid';
import { isSet } from '@/lib/bot-trading/isSet';
import { amountText, fromTo, percentText, priceText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { toast } from '@/ui/overlays/toast';
import type { MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { Text } from '@/ui/text/Text';
import { confirmAtPrice } from '../confirmAtPrice';
import { outsideText } from '../outsideText';
import { adjustmentLoss } from './adjustmentLoss';
import type { AdjustedGrid } from './adjustOperation';
import { sendAdjustment } from './sendAdjustment';
import { adjustIds } from './testIds';

const RESULT_TIME = 4000;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    trade: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    title: { marginTop: 12, fontSize: 12, lineHeight: 16, color: theme.accentSub },
    share: { marginTop: 4, flexDirection: 'row', alignItems: 'center', gap: 10 },
    bar: { flex: 1, height: 9, borderRadius: 5, overflow: 'hidden', backgroundColor: theme.secondarySub },
    part: { height: '100%', backgroundColor: theme.primary },
    percent: { minWidth: 56, fontSize: 13, lineHeight: 18, textAlign: 'right', color: theme.accent },
  });

/** Bar with the part of a grid's money that is in the base coin. */
function BasePercentBar({ title, percent }: { title: string; percent: SafeDecimal | undefined }) {
  // The hook stands before the early return because React needs the same hooks in each render. An
  // unknown share draws no bar at all.
  const styles = useStyle(createStyles);
  if (!percent) return null;
  // The share is a fraction of 1: 0.25 is written as 25 percent and fills a quarter of the bar.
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

/**
 * Tells what is traded at once, and how the share of the base coin changes from before to after.
 */
function Trade({ effect, base }: { effect: AdjustmentEffect; base: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { buys, sells, shareBefore, shareAfter } = effect;
  // A purchase takes precedence, and the sale is looked at only when nothing is bought. If both
  // are 0 the sentence is left out and only the bars remain.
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

/** Question with the new prices, and with what they do to the grid at once. */
function questionOf(adjustInfo: GridAdjustment, { bot, desk: { $st } }: AdjustedGrid): Omit<MoneyQuestion, 'send'> {
  const { params, addQuoteAmount } = adjustInfo;
  const { baseDisplay: base, quote } = bot;
  // The effect can be missing. The added amounts, the loss and the trade are then left out, while
  // the range, the count and the profit per grid are still shown.
  const effect = adjustmentEffect(adjustInfo, bot);
  const loss = effect && adjustmentLoss(adjustInfo, effect, bot);
  const isAdding = isSet(addQuoteAmount);
  const range = `${fromTo(priceText(params.bottom, { exact: true }), priceText(params.top, { exact: true }))} ${quote}`;
  // Prices far from the market can be a slip of the finger.
  const { info: doubt } = priceRangeComplianceCheck($st, params.currentPrice, params.top, params.bottom);
  // These two rows exist only when money is added and the effect is known; otherwise the value is
  // falsy and the list of facts takes an empty array in its place.
  const added = isAdding &&
    effect && [
      {
        name: 'addedBase',
        title: $st('grid_adjust_params_buy_in_base_amount', { base }),
        value: amountText(effect.addedBase, base),
      },
      {
        name: 'addedQuote',
        title: $st('grid_position_open_position_quote_amount', { quote }),
        value: amountText(effect.addedQuote, quote),
      },
    ];
  // With added money, the trade is shown only if coins are sold, since the rows above already tell
  // what the money goes into. Warnings that do not apply stay in the list as empty values. The
  // agreement is asked for only when the price check has found a doubt.
  return {
    title: $st('grid_adjust_confirm_title'),
    action: $st('grid_adjust_params_action'),
    leaves: isAdding ? amountText(addQuoteAmount, quote, { exact: true }) : undefined,
    facts: [
      ...(added || []),
      { name: 'range', title: $st('grid_adjust_price_range'), value: range },
      { name: 'count', title: $st('gird_row_count'), value: params.count },
      {
        name: 'profit',
        title: $st('grid_adjust_profit_per_grid'),
        value: profitPerGridDesc(params.profitPerGrid) || UNKNOWN_FIGURE,
      },
    ],
    children: effect && (!isAdding || effect.sells.gt(0)) && <Trade effect={effect} base={base} />,
    warnings: [
      outsideText(params, $st),
      loss && $st(loss.text, { amount: amountText(loss.amount, quote), base }),
      doubt?.reason,
    ],
    agreement: doubt && $st('price_range_check_box_title'),
  };
}

/** Shows what a change does to a grid, at the current price, and makes it once its owner wants it. */
export function confirmAdjustment(adjustInfo: GridAdjustment, adjusted: AdjustedGrid): void {
  const { bot, desk } = adjusted;
  // Sheets from the earlier steps are closed before the question comes up.
  desk.sheet.dismissAll();
  const question = ({ latest }: { latest?: number }): MoneyQuestion => {
    // Without a latest price, or with one of 0, the price from the time of the adjustment is kept.
    // The copy leaves adjustInfo unchanged, so each call starts from the same values.
    const currentPrice = latest ? new SafeDecimal(latest).toString() : adjustInfo.params.currentPrice;
    const adjustment = { ...adjustInfo, params: { ...adjustInfo.params, currentPrice } };
    return {
      ...questionOf(adjustment, adjusted),
      // Gives false only after a refusal, when the change has not been made and may be sent again.
      async send() {
        try {
          const { text, isRefused } = await sendAdjustment(adjustment, adjusted);
          toast(text, RESULT_TIME);
          return !isRefused;
        } catch {
          // sendAdjustment throws when the answer was lost. The change may have been made by then,
          // so the owner is told that the outcome is unknown, and the result is true, as after a
          // success, and not the false that stands for a refusal.
          tellOutcomeUnknown({ text: desk.$st('bot_change_unknown') });
          return true;
        }
      },
    };
  };
  void confirmAtPrice(bot, question, new BehaviorSubject({}));
}
