import type { Translate } from '@/core/i18n/translate';
import { DAY } from '@/lib/common/durations';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { getBCEndTime, getBCOrderProfit } from '@/lib/earn/autoFigures';
import { StructuredCopyOrderType, type WireAutoStrategy } from '@/lib/earn/wireAutoStrategy';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import type { WireAmount } from '@/lib/trade/wireRecords';
import { daysOf, type Return, returnText } from '../headline';

/** A bot that invests in dual investments by itself. */
export interface DualAutoBot extends Omit<CopyBot, 'qv_order_type'> {
  qv_order_type: 'dual_auto';
  cate_type?: StructuredCopyOrderType;
}

const YEAR = 365 * DAY;

/** Whether the bot buys and sells in turn, invested in either of its coins. */
export const isCycling = ({ cate_type }: DualAutoBot): boolean =>
  cate_type === StructuredCopyOrderType.auto_cycle || cate_type === StructuredCopyOrderType.auto_cycle_bb;

/**
 * Annualized return of all strategies of a bot together, as a fraction. Strategies are left out if their profit or
 * their end isn't known: without a time, nothing can be annualized.
 */
export function totalProfitApy(strategies: readonly WireAutoStrategy[], price: DecimalInput): number | undefined {
  if (!SafeDecimal.known(price)?.gt(0)) return undefined;
  const told = strategies.flatMap((strategy) => {
    const [profit, end] = [getBCOrderProfit(strategy, price), getBCEndTime(strategy)];
    if (!profit?.isFinite() || !end || end <= strategy.create_time) return [];
    return { profit, weight: SafeDecimal.mul(end - strategy.create_time, strategy.auto_static?.investment) };
  });
  const sum = (of: 'profit' | 'weight') => SafeDecimal.sum(told.map((each) => each[of]));
  const weight = sum('weight');
  return weight.gt(0) ? sum('profit').mul(YEAR).div(weight).toNumber() : undefined;
}

/** The bot's best return, and its total return beside it. Each title names the time in which the return was earned. */
export function dualAutoReturns(bot: DualAutoBot, $st: Translate, now: number, apy?: number): readonly Return[] {
  const { overView, investment_token: coin } = bot;
  const days = daysOf(bot, now);
  // A return of less than 24 hours can't be annualized, even if midnight has passed since the start.
  const isNew = now - Number(bot.order_create_time) < DAY;
  const yearly = (rate: WireAmount | undefined) => (isNew ? undefined : rate);
  const [apr, wholeApr] = [yearly(overView?.apr), yearly(apy)];
  const total: Return = {
    name: 'total',
    title: $st('copy_return_total', { coin, days }),
    value: returnText(overView?.rota),
  };
  const year: Return = {
    name: 'year',
    title: $st('copy_bot__buy_and_sell_roi_year', { days }),
    value: returnText(apr),
  };
  if (bot.cate_type === StructuredCopyOrderType.auto_bottom_gain) return [year, total];
  const whole: Return = { name: 'whole', title: $st('trading_confirm_APY', { days }), value: returnText(wholeApr) };
  const rates = [
    { rate: overView?.rota, shown: total },
    { rate: apr, shown: year },
    { rate: wholeApr, shown: whole },
  ].flatMap(({ rate, shown }) => {
    const known = SafeDecimal.known(rate);
    return known ? { rate: known, shown } : [];
  });
  const best = rates.reduce(
    (one, other) => (other.rate.gt(one.rate) ? other : one),
    rates[0] ?? { rate: new SafeDecimal(0), shown: total },
  );
  return best.shown === total ? [total] : [best.shown, total];
}
