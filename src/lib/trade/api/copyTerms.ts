import { isRecord } from '@/lib/common/isRecord';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { GridStopType } from '../wireBotSettings';
import type { WireCopyBot, WireCopyParams, WirePreparedOrder } from '../wireCopyTrade';
import { ExchangeOrderType } from '../wireOrderTypes';

/** The copy that the user has seen and agreed to. */
export interface CopyWish {
  /** The original bot, with its terms: see `isTold`. */
  bot: WireCopyBot;
  /** Investment in the coin that the bot invests; for a recurring buy the amount of each buy. */
  amount: DecimalInput;
  /** Number of prices, for a Grid Bot. */
  row?: number;
  /** Highest price at which a recurring buy buys. */
  priceLimit?: DecimalInput;
}

/** Settings that decide when money leaves or comes back by itself: nobody copies a bot without having read them. */
const TERMS: Partial<Record<ExchangeOrderType, readonly (keyof WireCopyParams)[]>> = {
  [ExchangeOrderType.gridV4]: ['profit_stop', 'loss_stop'],
  [ExchangeOrderType.enhanced_aip]: ['interval', 'enable_staking'],
};

/** Whether bots of a type can be copied. All others are only shown: users can start a similar bot of their own. */
export const canBeCopied = (orderType: ExchangeOrderType): boolean => Object.hasOwn(TERMS, orderType);

/** Whether a bot's record tells its terms. Makers can keep their settings private. */
export const isTold = ({ qv_order_type, params }: WireCopyBot): boolean =>
  TERMS[qv_order_type]?.every((name) => params?.[name] !== undefined) ?? false;

type Level = Readonly<Record<string, unknown>>;

/** Both levels of a prepared order: the service puts the settings of some types one level deeper. */
const levelsOf = ({ payload }: WirePreparedOrder): Level[] => [payload, payload.qv_order_data].filter(isRecord);

/** Coins that a recurring buy buys. */
const coinsOf = ({ portfolio }: Level): Level[] => (Array.isArray(portfolio) ? portfolio.filter(isRecord) : []);

/** Finds all values that a prepared order has for a setting, on either level and for its coins. */
function settingsIn(order: WirePreparedOrder): (name: string) => readonly unknown[] {
  const places = levelsOf(order).flatMap((level) => [level, ...coinsOf(level)]);
  return (name) => places.map((place) => place[name]).filter((value) => value !== undefined);
}

/** A missing figure counts as 0. */
const figure = (value: unknown): SafeDecimal =>
  new SafeDecimal(typeof value === 'string' || typeof value === 'number' ? value : undefined);

/** A bot with the terms that its own record hides, read from a prepared order for a copy. */
export function withTerms(bot: WireCopyBot, order: WirePreparedOrder): WireCopyBot | undefined {
  const valuesOf = settingsIn(order);
  const { base = String(valuesOf('base')[0] ?? ''), quote = bot.investment_token } = bot.params ?? {};
  if (bot.qv_order_type === ExchangeOrderType.enhanced_aip) {
    const interval = figure(valuesOf('interval')[0]).toNumber();
    const params = { ...bot.params, base, quote, interval, enable_staking: valuesOf('enable_staking').includes(true) };
    return interval > 0 ? { ...bot, params } : undefined;
  }
  const [profit_stop, loss_stop] = ['profit_stop', 'loss_stop'].map((name) => figure(valuesOf(name)[0]).toString());
  return { ...bot, params: { ...bot.params, base, quote, profit_stop, loss_stop } };
}

/**
 * Whether nothing in the order that the service has prepared contradicts the copy that the user has seen. Settings that
 * the user hasn't seen are those of the original.
 */
export function agrees(order: WirePreparedOrder, { bot, amount, row }: CopyWish): boolean {
  const { params, qv_order_type: type } = bot;
  const valuesOf = settingsIn(order);
  const isWord = (name: string, word: string | undefined) => valuesOf(name).every((value) => !value || value === word);
  const isFigure = (name: string, shown: DecimalInput) =>
    shown === undefined || valuesOf(name).every((value) => figure(value).eq(shown));
  /** Compares an amount. What can't be read may be more, as the exchange can read it another way. */
  const isAtMost = (name: string, most: DecimalInput) =>
    valuesOf(name).every((value) => !value || SafeDecimal.known(value as DecimalInput)?.lte(most));
  /** Compares a setting that spends money or ends the copy by itself: once shown, it can't be missing. */
  const isKept = (name: 'interval' | 'profit_stop' | 'loss_stop') => {
    const shown = figure(params?.[name]);
    return isFigure(name, shown) && (shown.isZero() || valuesOf(name).length > 0);
  };
  const isStop = (name: 'profit_stop' | 'loss_stop') =>
    isKept(name) && (figure(params?.[name]).isZero() || isWord(`${name}_type`, GridStopType.price));
  return (
    isWord('type', type) &&
    isWord('qv_order_type', type) &&
    isWord('base', params?.base) &&
    isWord('quote', params?.quote) &&
    levelsOf(order).every((level) => coinsOf(level).length <= 1) &&
    isAtMost('quote_total_investment', amount) &&
    (type !== ExchangeOrderType.enhanced_aip || isAtMost('per_volume', amount)) &&
    isAtMost('base_total_investment', 0) &&
    isAtMost('leverage', 1) &&
    isAtMost('extra_margin', 0) &&
    isFigure('top', params?.top) &&
    isFigure('bottom', params?.bottom) &&
    isFigure('row', row) &&
    isStop('profit_stop') &&
    isStop('loss_stop') &&
    isAtMost('loss_stop_high', 0) &&
    isKept('interval') &&
    valuesOf('enable_staking').every((stakes) => !!stakes === (params?.enable_staking === true))
  );
}

/**
 * Settings of a copy: those of the prepared order, with the user's highest price. A copy starts at once, also where its
 * original waited for a price or a time.
 */
export function settingsOf({ payload }: WirePreparedOrder, { bot, priceLimit }: CopyWish): object {
  const price_limit = priceLimit === undefined ? undefined : new SafeDecimal(priceLimit).toNumber();
  const ready = (level: Level) => ({
    ...level,
    ...(!!level.condition && { condition: '', condition_direction: undefined }),
    ...(!!level.trigger_time && { trigger_time: 0 }),
    ...(bot.price_limit &&
      Array.isArray(level.portfolio) && { portfolio: coinsOf(level).map((coin) => ({ ...coin, price_limit })) }),
  });
  const { qv_order_data: inner } = payload;
  return { ...ready(payload), ...(isRecord(inner) && { qv_order_data: ready(inner) }) };
}
