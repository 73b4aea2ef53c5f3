/*
 * Turns a portfolio's settings into titled texts and lists its coins for a share card. The rule
 * comes first: momentum bots keep theirs as JSON and get several rows, other bots get one row, and
 * bots that don't rebalance get none. Take-profit and stop-loss follow independently of the rule.
 * Settings that can't be read fall back to defaults, so a damaged record still yields a card. The
 * coin list depends on the rule as well, because momentum bots also show coins without a share.
 */
import type { Translate } from '@/core/i18n/translate';
import { rebalanceModeText } from '@/lib/bot-trading/rebalance/ruleTexts';
import { SRAdvancedSettingData } from '@/lib/bot-trading/rebalance/SRAdvancedSettingData';
import { percentText } from '@/lib/common/figures';
import { isRecord } from '@/lib/common/isRecord';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SmartRebalanceMode, SRMomentumSubtype } from '@/lib/trade/wireBotSettings';
import type { WireAmount } from '@/lib/trade/wireRecords';
import { shareText } from '../coins/portfolioChanges';
import { coinsOf, type Rebalance } from '../rebalanceBot';

export interface ShareParam {
  title: string;
  value: string;
}

/**
 * Shape expected of the JSON in a momentum bot's parameter. Its fields aren't checked on reading,
 * so code that uses them has to allow for missing or odd values.
 */
interface Momentum {
  /** Share of the best coin, of the second best and so on, as fractions. */
  percents?: WireAmount[];
  /** Time between two rebalancings, in seconds. */
  interval?: WireAmount;
  /**
   * Any value other than the threshold type, also a missing one, is shown as rebalancing at fixed
   * times.
   */
  sub_type?: SRMomentumSubtype;
  /**
   * A fraction: 0.05 is shown as 5%. It is the return to act from, or the least profit if the bot
   * works at fixed times and checks for one.
   */
  ror?: WireAmount;
  check_profit?: boolean;
}

/**
 * Has no subtype, so it reads as rebalancing at fixed times, every 15 minutes.
 */
const UNREADABLE: Momentum = { interval: '900' };

function readMomentum(param: string | null | undefined): Momentum {
  try {
    // A missing parameter becomes an empty text, which JSON.parse rejects, so it ends in the same
    // fallback as broken JSON.
    const read: unknown = JSON.parse(param ?? '');
    // Valid JSON can still be a bare number or null, from which no fields could be taken.
    return isRecord(read) ? read : UNREADABLE;
  } catch {
    return UNREADABLE;
  }
}

/**
 * Without a number of places, percentText decides: 0.255 gives "25.50%" and -0.1 gives "-10%".
 */
const percentOf = (fraction: WireAmount, places?: number): string =>
  percentText(SafeDecimal.mul(fraction, 100), { places });

function momentumParams(param: string | null | undefined, $st: Translate): ShareParam[] {
  const { percents, interval, sub_type, ror, check_profit: checksProfit } = readMomentum(param);
  const isByReturn = sub_type === SRMomentumSubtype.momentum_threshold;
  const least = SRAdvancedSettingData.getSheetMomentumThresholdRorDisplay(ror)?.title;
  const time = SRAdvancedSettingData.getSheetMomentumPeriodDisplay(interval, $st)?.title ?? '';
  // Gives a list of one row or none, so that spreading it leaves out the title as well when there
  // is no return to show.
  const leastAs = (title: string): ShareParam[] => (least ? [{ title, value: least }] : []);
  // Anything but a list would make the mapping below throw and cost the whole card.
  const shares = Array.isArray(percents) ? percents : [];
  return [
    { title: $st('sr_switch_mode_type'), value: $st('sr_switch_momentum') },
    {
      title: $st('sr_switch_momentum_method'),
      value: $st(isByReturn ? 'sr_switch_momentum_sub_type_threshold' : 'sr_switch_momentum_sub_type_periodic'),
    },
    ...(isByReturn
      ? leastAs($st('sr_switch_momentum_roi'))
      : [
          { title: $st('sr_switch_momentum_period'), value: $st('sr_switch_momentum_period_desc', { time }) },
          { title: $st('sr_switch_momentum_mode'), value: $st(checksProfit ? 'switch_on' : 'switch_off') },
          ...(checksProfit ? leastAs($st('sr_switch_momentum_mode_roi')) : []),
        ]),
    {
      title: $st('sr_switch_momentum_ratio'),
      value: $st('sr_switch_momentum_ratio_desc', {
        percents: shares.map((share) => percentOf(share, 0)).join('、'),
      }),
    },
  ];
}

function ruleParams({ exchangeSROrder: bot }: Rebalance, $st: Translate): ShareParam[] {
  const { rebalanceTriggerType: type, rebalanceParam, rebalanceInterval } = bot;
  // The type alone isn't enough, since a bot that never rebalances can still name one.
  if (!bot.rebalanceEnabled || !type) return [];
  // Has to come before the general case, which would take the JSON text for a plain number.
  if (type === SmartRebalanceMode.momentum) return momentumParams(rebalanceParam, $st);
  // Early bots have the time between two checks in a field of its own.
  const param = rebalanceParam || (type === SmartRebalanceMode.periodic ? String(rebalanceInterval) : '');
  // rebalanceModeText reads a rule under the names that requests use.
  const rule = { rebalance_enabled: true, rebalance_trigger_type: type, rebalance_param: param };
  return [{ title: $st('sr_switch_mode_type'), value: rebalanceModeText(rule, $st) }];
}

/** Coins that a shared portfolio shows, the largest first. Momentum bots also name coins that they don't hold now. */
export function sharedCoins(bot: Rebalance) {
  const isMomentum = bot.exchangeSROrder.rebalanceTriggerType === SmartRebalanceMode.momentum;
  // Each share is parsed once and then serves the filter, the sorting and the text. Sorting works
  // in place, but on the new list that the steps before it made, so the bot keeps its own order.
  return coinsOf(bot)
    .map(({ base, baseDisplay, percent }) => ({ base, baseDisplay, share: new SafeDecimal(percent) }))
    .filter(({ share }) => share.gt(0) || (isMomentum && share.isZero()))
    .sort((one, other) => other.share.comparedTo(one.share))
    .map(({ share, ...coin }) => ({ ...coin, percent: shareText(share.toString()) }));
}

/** Settings of a portfolio: its rule, take-profit and stop-loss. */
export function rebalanceParams(bot: Rebalance, $st: Translate): ShareParam[] {
  // Both are fractions, and an absent or empty one adds no row.
  const { stopLossPercent: loss, stopProfitPercent: profit } = bot.exchangeSROrder;
  return [
    ...ruleParams(bot, $st),
    ...(loss ? [{ title: $st('martingale_stop_loss_percentage'), value: percentOf(loss) }] : []),
    ...(profit ? [{ title: $st('martingale_take_profit_percentage'), value: percentOf(profit) }] : []),
  ];
}
