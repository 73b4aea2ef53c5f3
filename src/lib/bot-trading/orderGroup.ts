import { DAY } from '@/lib/common/durations';
import { SafeDecimal } from '../common/SafeDecimal';
import { now } from '../common/serverTime';
import type { PairName } from '../quotation/symbolRecord';
import { ExchangeOrderType } from '../trade/wireOrderTypes';

interface SubOrder {
  quote: string;
  /** "open" while the bot runs. */
  order_status?: string;
  current_portfolio_list?: readonly { base: string }[];
  position_list?: readonly { base: string }[];
  start_time: number;
  /** Profit in the group's quote coin. */
  totalProfit: number;
  quote_type_investment: number;
  /** Margin that was added. */
  dynamic_margin?: number;
}

/** Bots of several types under one investment. */
export interface OrderGroup {
  quote_type?: string;
  quote_type_investment: number;
  group_sub_types: readonly ExchangeOrderType[];
  sub_order_list: readonly SubOrder[];
}

export interface MarketPair extends PairName {
  market: string;
}

/** Pairs whose prices are needed for the value of a group. */
export function getOrderSymbolImp(group: OrderGroup, market: string): MarketPair[] {
  const { quote_type: groupQuote = '', group_sub_types: types, sub_order_list: all } = group;
  const { gridV4, gridV4Futures } = ExchangeOrderType;
  const orders = types.includes(gridV4Futures) ? all.filter(({ order_status }) => order_status === 'open') : all;
  const pairs = orders.flatMap(({ quote, current_portfolio_list: coins = [], position_list: positions = [] }) => [
    ...coins.map(({ base }) => ({ base, quote: groupQuote })),
    ...positions.map(({ base }) => ({ base, quote })),
    ...(types.includes(gridV4) ? coins.map(({ base }) => ({ base, quote })) : []),
    { base: quote, quote: groupQuote },
  ]);
  const byName = new Map(pairs.map((pair) => [`${pair.base}/${pair.quote}`, pair]));
  return [...byName.values()].filter(({ base, quote }) => base !== quote).map((pair) => ({ ...pair, market }));
}

interface GroupOrder {
  exchange?: string;
  exchangeGroupOrder?: OrderGroup;
}

export const getOrderGroupSymbol = ({ exchangeGroupOrder: group, exchange = '' }: GroupOrder): MarketPair[] =>
  group ? getOrderSymbolImp(group, exchange) : [];

const YEAR_DAYS = 365;

/**
 * Result of a bot after a year at the same pace. Losses are compounded, but never exceed everything that the bot was
 * given.
 */
function yearlyProfit({ totalProfit, start_time, quote_type_investment, dynamic_margin = 0 }: SubOrder): SafeDecimal {
  const days = (now() - start_time) / DAY || 1;
  if (totalProfit >= 0) return SafeDecimal.mul(totalProfit, YEAR_DAYS).div(days);
  const invested = quote_type_investment || 1;
  const ratio = totalProfit / invested;
  // A loss of more than the investment has no compound rate: it grows as a gain would, but downwards.
  const growth = ratio < -1 ? -((1 - ratio) ** (YEAR_DAYS / days)) - 1 : (1 + ratio) ** (YEAR_DAYS / days) - 1;
  const all = new SafeDecimal(quote_type_investment).add(dynamic_margin);
  return new SafeDecimal(growth).lte(all.div(invested).mul(-1))
    ? all.mul(-1)
    : SafeDecimal.mul(quote_type_investment, growth);
}

/** Annualized return of a group, in percent. */
export function calcOrderGroupApr({ sub_order_list, quote_type_investment: invested }: OrderGroup): SafeDecimal {
  if (!(invested > 0)) return new SafeDecimal(0);
  const yearly = SafeDecimal.sum(sub_order_list.map(yearlyProfit));
  return yearly.div(invested).mul(100);
}
