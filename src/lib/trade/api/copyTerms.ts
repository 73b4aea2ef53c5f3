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
type Terms = Pick<WireCopyParams, 'interval' | 'enable_staking' | 'profit_stop' | 'loss_stop'>;

interface Copyable {
  /** Settings that a copy may have: anything else that the service adds stays out. */
  settings: readonly string[];
  terms: readonly (keyof Terms)[];
}

const COPYABLE: Partial<Record<ExchangeOrderType, Copyable>> = {
  [ExchangeOrderType.gridV4]: {
    settings: [
      'base',
      'quote',
      'top',
      'bottom',
      'row',
      'grid_type',
      'earn_coin',
      'trend',
      'open_price',
      'open_position_buy_limit',
      'open_position_sell_limit',
      'base_total_investment',
      'quote_total_investment',
      'profit_stop',
      'profit_stop_type',
      'profit_stop_delay',
      'close_sell_model_profit_stop',
      'loss_stop',
      'loss_stop_type',
      'loss_stop_delay',
      'close_sell_model_loss_stop',
    ],
    terms: ['profit_stop', 'loss_stop'],
  },
  [ExchangeOrderType.enhanced_aip]: {
    settings: ['qv_order_type', 'quote', 'enable_staking', 'portfolio'],
    terms: ['interval', 'enable_staking'],
  },
};

/** Whether bots of a type can be copied. All others are only shown: users can start a similar bot of their own. */
export const canBeCopied = (orderType: ExchangeOrderType): boolean => Object.hasOwn(COPYABLE, orderType);

/** Whether a bot's record tells its terms. Makers can keep their settings private. */
export const isTold = ({ qv_order_type, params }: WireCopyBot): boolean =>
  COPYABLE[qv_order_type]?.terms.every((name) => params?.[name] !== undefined) ?? false;

type Payload = WirePreparedOrder['payload'];

/** All settings of a prepared order. The service puts those of some types one level deeper, and these count. */
const settingsIn = (payload: Payload): Payload => ({
  ...payload,
  ...(isRecord(payload.qv_order_data) && payload.qv_order_data),
});

/** The coin of a recurring buy; nothing where it buys several: the app copies no such bots. */
function coinOf({ portfolio }: Payload): Readonly<Record<string, unknown>> | undefined {
  const [coin, ...more] = Array.isArray(portfolio) ? portfolio : [];
  return more.length === 0 ? coin : undefined;
}

/** A missing figure counts as 0. */
const figure = (value: unknown): SafeDecimal =>
  new SafeDecimal(typeof value === 'string' || typeof value === 'number' ? value : undefined);

/** A bot with the terms that its own record hides, read from a prepared order for a copy. */
export function withTerms(bot: WireCopyBot, order: WirePreparedOrder): WireCopyBot | undefined {
  const payload = settingsIn(order.payload);
  const { base = '', quote = '' } = bot.params ?? {};
  if (bot.qv_order_type === ExchangeOrderType.enhanced_aip) {
    const interval = Number(coinOf(payload)?.interval);
    const params = { ...bot.params, base, quote, interval, enable_staking: payload.enable_staking === true };
    return interval > 0 ? { ...bot, params } : undefined;
  }
  const [profit_stop, loss_stop] = [payload.profit_stop, payload.loss_stop].map((stop) => figure(stop).toString());
  return { ...bot, params: { ...bot.params, base, quote, profit_stop, loss_stop } };
}

const isSame = (sent: unknown, shown: DecimalInput): boolean => figure(sent).eq(shown);

/** Whether the order that the service has prepared for the user's own key is the copy that the user has seen. */
export function agrees({ method, path, ...order }: WirePreparedOrder, { bot, amount, row }: CopyWish): boolean {
  const { params, qv_order_type: type } = bot;
  const payload = settingsIn(order.payload);
  if (!isTold(bot) || method.toUpperCase() !== 'POST' || path !== `/orders/${type}/`) return false;
  if (payload.quote !== params?.quote || (payload.qv_order_type ?? type) !== type) return false;
  if (type === ExchangeOrderType.enhanced_aip) {
    const coin = coinOf(payload);
    return (
      coin?.base === params?.base &&
      isSame(coin?.per_volume, amount) &&
      isSame(coin?.interval, params?.interval) &&
      (payload.enable_staking === true) === params?.enable_staking
    );
  }
  const { top, bottom } = params ?? {};
  const isSameStop = (name: 'profit_stop' | 'loss_stop') =>
    isSame(payload[name], params?.[name]) && (payload[`${name}_type`] || GridStopType.price) === GridStopType.price;
  return (
    payload.base === params?.base &&
    isSame(payload.base_total_investment, 0) &&
    isSame(payload.quote_total_investment, amount) &&
    (row === undefined || isSame(payload.row, row)) &&
    (top === undefined || isSame(payload.top, top)) &&
    (bottom === undefined || isSame(payload.bottom, bottom)) &&
    isSameStop('profit_stop') &&
    isSameStop('loss_stop')
  );
}

/** Settings of a prepared order that a copy may have, each on the level on which the service has put it. */
export function settingsOf({ payload }: WirePreparedOrder, { bot, priceLimit }: CopyWish): object {
  const settings = settingsIn(payload);
  const coin = coinOf(settings);
  if (coin) {
    const { base, interval, per_volume } = coin;
    const price_limit = priceLimit === undefined ? undefined : new SafeDecimal(priceLimit).toNumber();
    settings.portfolio = [{ base, interval, per_volume, price_limit }];
  }
  const names = COPYABLE[bot.qv_order_type]?.settings ?? [];
  const allowed = (level: object) =>
    Object.fromEntries(names.filter((name) => name in level).map((name) => [name, settings[name]]));
  const { qv_order_data: inner } = payload;
  return { ...allowed(payload), ...(isRecord(inner) && { qv_order_data: allowed(inner) }) };
}
