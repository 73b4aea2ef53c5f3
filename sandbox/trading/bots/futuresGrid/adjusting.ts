import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { AdjustParamsCheckReason, AdjustParamsType, type WireAdjustCheck } from '@/lib/trade/wireFuturesGrid';
import type { ContractPlan } from '../contractGrid/ContractGrid';
import { costOfStep, divide, leastOf, mostByValue, volumeFor, withReserve } from '../contractGrid/contractLadder';
import { type Outlook, traded } from '../contractGrid/outlook';
import { MOST_INVESTED } from '../contractGrid/readPlan';
import { pricesBeforeAndAfter, type Verdict } from '../contractGrid/verdict';
import { type Body, decimal } from '../request';
import { written } from '../spotGrid/gridData';
import { readRange } from '../spotGrid/gridPlan';
import type { Addition, FuturesGrid } from './FuturesGrid';

const NOTHING = new SafeDecimal(0);
/** Smallest addition that is recommended, as a part of the investment: a smaller one is hardly worth its fees. */
const RECOMMENDED = '0.1';
const SLACK = '1.01';
/** Part of the position's margin that must be left for a change of the grid. */
const LEAST_MARGIN = '0.5';

const { LESS_THAN_MIN_INVESTMENT, LESS_THAN_MIN_INVESTMENT_RECOMMEND, GREATE_THAN_MAX_INVESTMENT } =
  AdjustParamsCheckReason;
const { MARGIN_NOT_ENOUGH, EXCEED_NOTIONAL_LIMIT, NO_ADD_POSITION_QUOTA, PROFIT_LESS_THAN_ZERO } =
  AdjustParamsCheckReason;

interface Wish extends Addition {
  readonly plan: ContractPlan;
  /**
   * Smallest addition that the user is told, and a slightly smaller one that is still accepted, as the price may have
   * moved since.
   */
  readonly least: SafeDecimal;
  readonly enough: SafeDecimal;
}

/** Checks and prepares an addition to a running grid, a change of its price range, or both. */
export function adjusting(bot: FuturesGrid, body: Body): Verdict<WireAdjustCheck> {
  const isAddition = body.type === AdjustParamsType.invest_in;
  const wish = isAddition ? addition(bot, body) : newRange(bot, body);
  const { investment, extraMargin, plan } = wish;
  const after = bot.outlookAfter(0, plan, investment.add(extraMargin));
  const [leg] = after.legs;
  const now = bot.grid.outlook();
  const change = (leg?.amount ?? NOTHING).sub(now.amount);
  const { gain } = traded(now, change.gt(0) ? 'buy' : 'sell', change.abs(), bot.price);
  const isGivenUp = !now.amount.isZero() && now.amount.gt(0) !== change.gt(0);
  const most = mostOf(bot, plan);
  const reason = problemOf(bot, body, wish, after, most);
  return {
    answer: {
      check_result: !reason,
      ...(reason && { reason }),
      min_investment: written(wish.least),
      max_investment: written(SafeDecimal.max(0, SafeDecimal.min(most.byMoney, most.byValue))),
      estimate_investment: written(isAddition ? investment : SafeDecimal.max(investment, wish.least)),
      estimate_extra_margin: written(extraMargin),
      estimate_delta_position: written(isGivenUp ? change : NOTHING),
      estimate_delta_profit: written(gain),
      estimate_position_open_price_after: written(leg && !leg.amount.isZero() ? leg.cost.div(leg.amount) : NOTHING),
      ...pricesBeforeAndAfter(bot, after),
    },
    run: () => bot.adjust(isAddition ? AdjustParamsType.invest_in : AdjustParamsType.adjust_params, plan, wish),
  };
}

/** Adds money for larger orders at the same prices. */
function addition(bot: FuturesGrid, body: Body): Wish {
  const { plan } = bot.grid;
  const asked = decimal(body, 'quote_investment');
  const price = bot.priceInSteps;
  const keepsReserve = body.extra_margin === true;
  const { volume, reserve } = divide(plan, price, asked, keepsReserve);
  const own = keepsReserve ? NOTHING : decimal(body, 'extra_margin');
  const enough = withReserve(costOfStep(plan, price), keepsReserve);
  const least = enough.mul(SLACK);
  const recommended = SafeDecimal.max(least, bot.investment.mul(RECOMMENDED));
  return {
    plan: { ...plan, volume: plan.volume + volume },
    investment: asked.sub(reserve),
    extraMargin: reserve.add(own),
    reinvested: NOTHING,
    ...(isTrue(body.is_recommend) ? { least: recommended, enough: recommended } : { least, enough }),
  };
}

/** Changes the price range. The new grid works with the money that is left in the bot and the money added. */
function newRange(bot: FuturesGrid, body: Body): Wish {
  const { plan } = bot.grid;
  const range = readRange(bot.market, { grid_type: plan.range.type, ...body });
  const ladder = { ...plan, range };
  const price = bot.priceInSteps;
  const investment = decimal(body, 'quote_investment');
  const reinvested = isTrue(body.is_reinvest) ? bot.undrawn() : NOTHING;
  const left = SafeDecimal.max(0, SafeDecimal.min(bot.stake, bot.worth().sub(bot.extraMargin))).add(reinvested);
  // With the recommended addition, each order keeps its volume.
  const volume = Math.max(leastOf(ladder), isTrue(body.is_recommend) ? plan.volume : 0);
  const needed = costOfStep(ladder, price).mul(volume);
  return {
    plan: { ...ladder, volume: volumeFor(ladder, price, left.add(investment)) },
    investment,
    extraMargin: decimal(body, 'extra_margin_amount'),
    reinvested,
    least: SafeDecimal.max(0, needed.mul(SLACK).sub(left)),
    enough: SafeDecimal.max(0, needed.sub(left)),
  };
}

interface Most {
  readonly byMoney: SafeDecimal;
  readonly byValue: SafeDecimal;
}

function mostOf(bot: FuturesGrid, plan: ContractPlan): Most {
  const inQuote = new SafeDecimal(MOST_INVESTED).div(bot.inCoin(new SafeDecimal(1), 'USDT'));
  return { byMoney: inQuote.sub(bot.stake), byValue: mostByValue(plan).sub(bot.stake) };
}

function problemOf(
  bot: FuturesGrid,
  body: Body,
  { least, enough, reinvested }: Wish,
  after: Outlook,
  { byMoney, byValue }: Most,
): AdjustParamsCheckReason | undefined {
  const isAddition = body.type === AdjustParamsType.invest_in;
  const asked = decimal(body, 'quote_investment');
  if (isTrue(body.is_reinvest) && !isAddition && reinvested.isZero()) return PROFIT_LESS_THAN_ZERO;
  // An addition of 0 only asks for the limits.
  if (isAddition && asked.isZero()) return undefined;
  const most = SafeDecimal.min(byMoney, byValue);
  if (isAddition && most.lt(least)) return NO_ADD_POSITION_QUOTA;
  if (asked.lt(enough)) {
    return isTrue(body.is_recommend) ? LESS_THAN_MIN_INVESTMENT_RECOMMEND : LESS_THAN_MIN_INVESTMENT;
  }
  if (asked.gt(most)) return byValue.lte(byMoney) ? EXCEED_NOTIONAL_LIMIT : GREATE_THAN_MAX_INVESTMENT;
  const { amount, cost } = after.legs[0] ?? { amount: NOTHING, cost: NOTHING };
  const value = amount.mul(bot.price);
  const margin = value.abs().div(bot.grid.plan.leverage);
  return after.money.add(value).sub(cost).lt(margin.mul(LEAST_MARGIN)) ? MARGIN_NOT_ENOUGH : undefined;
}

const isTrue = (flag: unknown): boolean => flag === true || flag === 'true';
