import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { GridStopType } from '../wireBotSettings';
import type { WireCopyBot, WireCopyParams, WirePreparedOrder } from '../wireCopyTrade';
import { ExchangeOrderType } from '../wireOrderTypes';

/** What the sheet has shown, and the user agreed to. */
export interface CopyWish {
  /** With its terms: see `isTold`. */
  bot: WireCopyBot;
  /** Of the coin that the bot invests; of a recurring buy, for each time. */
  amount: DecimalInput;
  /** Of a grid. */
  row?: number;
  /** Of a recurring buy: it buys at no higher price. */
  priceLimit?: DecimalInput;
}

/** When money leaves or comes back by itself: nobody copies a bot without having read that. */
type Terms = Pick<WireCopyParams, 'interval' | 'enable_staking' | 'profit_stop' | 'loss_stop'>;

interface Copyable {
  /** The settings that an order may have: whatever else the service adds stays out. */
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
    settings: ['quote', 'enable_staking', 'portfolio'],
    terms: ['interval', 'enable_staking'],
  },
};

/** All others are only shown: people can start one of their own like them. */
export const canBeCopied = (orderType: ExchangeOrderType): boolean => Object.hasOwn(COPYABLE, orderType);

/** Whether the record of a bot tells its terms. Makers can keep their settings private. */
export const isTold = ({ qv_order_type, params }: WireCopyBot): boolean =>
  COPYABLE[qv_order_type]?.terms.every((name) => params?.[name] !== undefined) ?? false;

/** The coin that a recurring buy buys; nothing where it has several, which nobody is asked about. */
function coinOf({ portfolio }: WirePreparedOrder['payload']): Readonly<Record<string, unknown>> | undefined {
  const [coin, ...more] = Array.isArray(portfolio) ? portfolio : [];
  return more.length === 0 ? coin : undefined;
}

/** 0 for none. */
const figure = (value: unknown): SafeDecimal =>
  new SafeDecimal(typeof value === 'string' || typeof value === 'number' ? value : undefined);

/** The terms of a bot whose record doesn't tell them, as an order for a copy has them. */
export function withTerms(bot: WireCopyBot, { payload }: WirePreparedOrder): WireCopyBot | undefined {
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

/** Whether what the service wants to be sent with the user's own key is what the user has seen. */
export function agrees({ method, path, payload }: WirePreparedOrder, { bot, amount, row }: CopyWish): boolean {
  const { params, qv_order_type: type } = bot;
  if (!isTold(bot) || method.toUpperCase() !== 'POST' || path !== `/orders/${type}/`) return false;
  if (payload.quote !== params?.quote) return false;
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
    isSame(payload.quote_total_investment, amount) &&
    (row === undefined || isSame(payload.row, row)) &&
    (top === undefined || isSame(payload.top, top)) &&
    (bottom === undefined || isSame(payload.bottom, bottom)) &&
    isSameStop('profit_stop') &&
    isSameStop('loss_stop')
  );
}

/** Of a prepared order what a copy may have. */
export function settingsOf({ payload }: WirePreparedOrder, { bot, priceLimit }: CopyWish): object {
  const names = COPYABLE[bot.qv_order_type]?.settings ?? [];
  const settings = Object.fromEntries(names.map((name) => [name, payload[name]]));
  const coin = coinOf(payload);
  if (!coin) return settings;
  const { base, interval, per_volume } = coin;
  const price_limit = priceLimit === undefined ? undefined : new SafeDecimal(priceLimit).toString();
  return { ...settings, portfolio: [{ base, interval, per_volume, price_limit }] };
}
