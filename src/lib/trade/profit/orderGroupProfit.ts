import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { NOT_KNOWN } from '../orderModel/noProfitYet';
import type { FollowingBotRecord, GroupRecord } from '../orderModel/orderGroup';
import { ExchangeOrderType } from '../wireOrderTypes';
import { guardedPercentOf } from './percent';
import { latestPrice, type Ticker } from './ticker';

type SubOrder = GroupRecord['sub_order_list'][number];
type Tickers = readonly Ticker[];

const ZERO = new SafeDecimal(0);

/** Sum of the values; nothing as soon as one is unknown: a sum without it would read as a gain or a loss. */
const sumOf = (values: readonly (SafeDecimal | undefined)[]): SafeDecimal | undefined =>
  values.reduce<SafeDecimal | undefined>((sum, value) => value && sum?.add(value), ZERO);

const priceIn = (quote: string, base: string, tickers: Tickers): number | undefined =>
  base === quote ? 1 : latestPrice(tickers, base, quote);

/** Profit and value of a bot's futures positions, and the margin added to the bot, all in the group's quote coin. */
function positionsOf(order: SubOrder, rate: number | undefined, tickers: Tickers) {
  const opened = order.open_quote_price || 1;
  const held = order.position_list.filter(({ qty }) => !new SafeDecimal(qty).isZero());
  const each = (figure: (price: number, position: (typeof held)[number]) => SafeDecimal) =>
    sumOf(
      held.map((position) => {
        const price = latestPrice(tickers, position.base, order.quote);
        return price && rate ? figure(price, position).mul(rate) : undefined;
      }),
    );
  const { dynamic_margin: margin } = order;
  return {
    profit: each((price, { qty, avg_price }) =>
      new SafeDecimal(price).sub(new SafeDecimal(avg_price).div(opened)).mul(qty),
    ),
    value: each((price, { qty }) => SafeDecimal.mul(qty, price).abs()),
    margin: margin === 0 ? ZERO : rate ? new SafeDecimal(margin).div(opened).mul(rate) : undefined,
  };
}

function withProfit(order: SubOrder, groupQuote: string, tickers: Tickers): SubOrder {
  const rate = priceIn(groupQuote, order.quote, tickers);
  const { profit, value, margin } = positionsOf(order, rate, tickers);
  const coins = sumOf(
    order.current_portfolio_list.map(({ base, amount }) => {
      if (new SafeDecimal(amount).isZero()) return ZERO;
      const inOwn = latestPrice(tickers, base, order.quote);
      const price = priceIn(groupQuote, base, tickers) ?? (inOwn && rate && SafeDecimal.mul(inOwn, rate));
      return price ? SafeDecimal.mul(price, amount) : undefined;
    }),
  );
  const total = profit && coins && margin && profit.add(coins).sub(order.quote_type_investment).sub(margin);
  return { ...order, totalProfit: total?.toNumber() ?? NOT_KNOWN, positionValue: value?.toNumber() ?? NOT_KNOWN };
}

/** Fills in the profit of a group of bots at these prices. In a group of futures grids only the running ones count. */
export function __calcOrderGroupProfitImp(group: GroupRecord, tickers: Tickers = []): GroupRecord {
  const isOfFutures = group.group_sub_types.includes(ExchangeOrderType.gridV4Futures);
  const orders = group.sub_order_list
    .filter(({ order_status }) => !isOfFutures || order_status === 'open')
    .map((order) => withProfit(order, group.quote_type, tickers));
  const figures = (of: 'totalProfit' | 'positionValue') => sumOf(orders.map((order) => SafeDecimal.known(order[of])));
  const total = figures('totalProfit');
  const gains = total && SafeDecimal.sum(orders.map(({ totalProfit }) => Math.max(0, totalProfit)));
  const invested = group.quote_type_investment;
  return {
    ...group,
    sub_order_list: orders,
    totalProfit: total?.toNumber() ?? NOT_KNOWN,
    totalProfitPercent: guardedPercentOf(total ?? NOT_KNOWN, Math.max(0, invested)),
    positiveSubOrderTotalProfit: gains?.toNumber() ?? NOT_KNOWN,
    negativeSubOrderTotalProfit: gains ? total.sub(gains).toNumber() : NOT_KNOWN,
    positionValue: figures('positionValue')?.toNumber() ?? NOT_KNOWN,
  };
}

/** A copy of the order with the profit of its group of bots. */
export const _calcOrderGroupProfit = <O extends { exchangeGroupOrder: GroupRecord }>(
  order: O,
  tickers?: Tickers,
): O => ({
  ...order,
  exchangeGroupOrder: __calcOrderGroupProfitImp(order.exchangeGroupOrder, tickers),
});

/**
 * A copy of a bot that follows an expert, with its profit. All percentages are of the bot's whole budget, also the one
 * in `group_info`.
 */
export function _calcCopyBotOrderProfit<O extends { exchangeCopyBotOrder?: FollowingBotRecord }>(
  order: O,
  tickers?: Tickers,
): O {
  const record = order.exchangeCopyBotOrder;
  if (!record) return order;
  const { quote_investment: budget, close_profit: closed } = record;
  const group = record.group_info && __calcOrderGroupProfitImp(record.group_info, tickers);
  const running = group?.totalProfit ?? 0;
  const total = Number.isNaN(running) ? NOT_KNOWN : new SafeDecimal(running).add(closed).toNumber();
  const runningPercent = guardedPercentOf(running, budget);
  return {
    ...order,
    exchangeCopyBotOrder: {
      ...record,
      gridProfit: closed,
      gridProfitPercent: guardedPercentOf(closed, budget),
      unRealizedProfit: running,
      unrealizedProfitPercent: runningPercent,
      totalProfit: total,
      totalProfitPercent: guardedPercentOf(total, budget),
      group_info: group && { ...group, totalProfitPercent: runningPercent },
    },
  };
}
