/*
 * Finds the user's bot that belongs to an expert's bot which has ended. A bot copied from it is
 * looked for first. Failing that, bots of the same type are compared by a JSON text of the
 * settings that ALIKE lists for the type.
 */
import type { BotOrder, ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

type Figures = Readonly<Record<string, unknown>>;
/**
 * Either fields of the bot as a whole or, under coins, fields to compare for each of its coins.
 */
type Alike = readonly string[] | { coins: readonly string[] };

const PAIR = ['base', 'quote'];
const RANGE: Alike = [...PAIR, 'high', 'low', 'number', 'condition', 'trend'];

/** Settings that have to match for two bots of a type to count as similar, some of them for each coin. */
const ALIKE: Partial<Record<ExchangeOrderType, Alike>> = {
  [ExchangeOrderType.grid]: RANGE,
  [ExchangeOrderType.gridPro]: RANGE,
  [ExchangeOrderType.gridClassic]: RANGE,
  [ExchangeOrderType.gridV3]: RANGE,
  [ExchangeOrderType.gridV4]: RANGE,
  [ExchangeOrderType.gridShort]: RANGE,
  [ExchangeOrderType.gridLoan]: RANGE,
  [ExchangeOrderType.gridLeverage]: RANGE,
  [ExchangeOrderType.gridLeverageShort]: RANGE,
  [ExchangeOrderType.gridFuture]: RANGE,
  [ExchangeOrderType.ig]: [...PAIR, 'low', 'rate'],
  [ExchangeOrderType.trailingStop]: [...PAIR, 'trailing_percentage', 'trigger', 'amount'],
  [ExchangeOrderType.SR]: { coins: ['base', 'percent'] },
  [ExchangeOrderType.martingale]: {
    coins: ['base', 'safetyOrders', 'priceScaleType', 'priceScaleParam', 'takeProfitRatio'],
  },
};

/**
 * The inner order is spread last, so its value wins where both have a field of the same name.
 */
const figuresOf = (order: ExchangeOrder): Figures => ({ ...order, ...(getInnerOrder(order) as Figures | undefined) });

/**
 * A missing field becomes null and keeps its place, so two bots that both lack it still match. The
 * type of a value counts: 1 and '1' differ.
 */
const described = (figures: Figures, fields: readonly string[]): string =>
  JSON.stringify(fields.map((field) => figures[field] ?? null));

function description(order: ExchangeOrder, alike: Alike): string {
  const figures = figuresOf(order);
  if (!('coins' in alike)) return described(figures, alike);
  const coins = Array.isArray(figures.coins) ? (figures.coins as Figures[]) : [];
  // Sorting makes the order of the coins irrelevant: BTC 60 and ETH 40 match ETH 40 and BTC 60.
  return JSON.stringify([figures.subType ?? null, ...coins.map((coin) => described(coin, alike.coins)).sort()]);
}

/**
 * A type without an entry in ALIKE is similar to nothing, not even to a bot with equal settings.
 */
export function isSimilar(one: ExchangeOrder, other: ExchangeOrder): boolean {
  const alike = ALIKE[one.orderType];
  return one.orderType === other.orderType && !!alike && description(one, alike) === description(other, alike);
}

/** The user's own bot to stop after an expert's bot has stopped: the copy of that bot, else a similar bot. */
export const findFollower = (running: readonly BotOrder[], ended: BotOrder): BotOrder | undefined =>
  running.find(({ copyFrom }) => copyFrom === ended.id) ?? running.find((bot) => isSimilar(bot, ended));
