import { TOLD_BOTS } from '@/core/follow/shownBots';
import type { DateFormatter } from '@/core/i18n/DateFormatter';
import { commentAgoSecondDisplay } from '@/core/i18n/timeAgo';
import type { Translate } from '@/core/i18n/translate';
import { durationText } from '@/features/bots';
import { amountText, fromTo, percentText, priceText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { MTGCoinScaleType } from '@/lib/trade/wireBotSettings';
import {
  getFeedContentListContentType,
  SignalStatus,
  type WireContent,
  type WireSignal,
  type WireSignalCoin,
} from '@/lib/trade/wireExperts';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

const MINUTE_MS = 60_000;
/** How long the stop of a bot is news (ms). */
const NEWS_MS = 86_000_000;

export const isSignal = (item: WireContent): item is WireContent & { result: WireSignal } =>
  item.type === getFeedContentListContentType.follow_signal_info;

/**
 * Whether the app can show an item. It shows all posts, but only signals that one of `TOLD_BOTS` has started or
 * stopped.
 */
export const isSupportedFeedItem = (item: WireContent): boolean =>
  !isSignal(item) ||
  (TOLD_BOTS.has(item.result.qv_order_type) && Object.values(SignalStatus).includes(item.result.action));

/** Id of an item in a list. The start and the stop of the same bot are two items. */
export const getItemId = (item: WireContent): string =>
  isSignal(item)
    ? `${item.result.qv_order_id}_${item.result.action}`
    : (item.result as { content_id: string }).content_id;

/** Whether the bot of a signal has stopped. A signal of its stop counts even if its status still says that it runs. */
export const hasEnded = ({ status, action }: WireSignal): boolean =>
  status !== SignalStatus.open || action === SignalStatus.closed;

/** Whether a signal is too old to act on. */
export const isOldNews = (signal: WireSignal, now: number): boolean =>
  signal.status !== SignalStatus.open &&
  (signal.action === SignalStatus.open || now - Number(signal.signal_time) > NEWS_MS);

const coinsOf = ({ qv_order_data: data }: WireSignal) =>
  (data?.portfolio ?? []).filter(({ is_deleted: isDeleted }) => !isDeleted);

/** Coin whose icon and price stand for a signal. The record of a martingale bot may name it only in the portfolio. */
export const shownCoin = (signal: WireSignal): string =>
  (signal.qv_order_type === ExchangeOrderType.martingale && coinsOf(signal)[0]?.base) || signal.base;

/** Title of a signal: the pair of its bot, such as "BTC/USDT", or several coins. */
export function signalTitle(signal: WireSignal, symbol: Pick<SymbolRecord, 'baseDisplay'> | undefined): string {
  const coins = coinsOf(signal).map(({ base }) => base);
  if (coins.length > 1) return coins.slice(0, 3).join('/') + (coins.length > 3 ? '…' : '');
  return `${coins[0] ?? symbol?.baseDisplay ?? signal.base}/${signal.quote}`;
}

interface Seen {
  signal: WireSignal;
  symbol: SymbolRecord | undefined;
  /** Current price of the pair. */
  price: number | undefined;
  now: number;
}

export interface SignalRow {
  name: string;
  title: string;
  value: string;
}

const has = (value: unknown): boolean => value !== null && value !== undefined && value !== '';

/** How far the price has to fall for each extra buy, in percent or as an amount. Empty if each step is different. */
function priceStep(coin: WireSignalCoin | undefined, quote: string): string {
  const step = SafeDecimal.known(coin?.price_scale_param);
  if (!step?.gt(0)) return '';
  if (coin?.price_scale_type === MTGCoinScaleType.fixedNum) return priceWithCoin(step, quote, { exact: true });
  return coin?.price_scale_type === MTGCoinScaleType.percentage ? percentText(step.mul(100)) : '';
}

/** Settings and return of a signal's bot. Figures that aren't known are left out. */
export function signalRows(
  { signal, symbol, price, now }: Seen,
  $st: Translate,
  formatter: DateFormatter,
): SignalRow[] {
  const { quote, invest, invest_coin: investCoin, profit_rate: profit, top, bottom, open_price: opened } = signal;
  const isEnd = signal.action === SignalStatus.closed;
  const at = Number(signal.signal_time);
  const ago = commentAgoSecondDisplay(at, $st, formatter);
  const minute = formatter.year_minute(at);
  // After a week, `ago` is the date itself, which needn't stand there twice.
  const time = minute.startsWith(ago) ? minute : `${minute} (${ago})`;
  const exact = (value: WireSignal['top']) => priceText(value, { exact: true });
  const withChange = () => {
    const latest = priceWithCoin(price, quote, symbol);
    if (!has(opened) || !price || !Number(opened)) return latest;
    const change = new SafeDecimal(price)
      .sub(opened ?? 0)
      .div(opened ?? 1)
      .mul(100);
    return `${latest} (${percentText(change, { sign: true })})`;
  };
  const coins = coinsOf(signal);
  const shares = coins.map(({ base, percent }) => `${base} ${percentText(new SafeDecimal(percent ?? 0).mul(100))}`);
  const first = coins[0];
  const waitsFor = coins
    .filter(({ base, condition }) => base !== 'USDT' && has(condition) && Number(condition) > 0)
    .map(({ base, condition }) => `${base} ${priceWithCoin(condition, quote, { exact: true })}`);
  const rows: (readonly [name: string, title: string, value: string] | false)[] = [
    isEnd ? ['closed', $st('signal_timeline_close_time'), time] : ['opened', $st('signal_timeline_open_time'), time],
    isEnd && [
      'lasting',
      $st('signal_timeline_duration'),
      durationText(Math.max(0, at - Number(signal.create_time)) / MINUTE_MS, $st),
    ],
    ['invested', $st('signal_timeline_invest'), amountText(invest, investCoin || quote)],
    isEnd &&
      has(profit) && [
        'return',
        $st('signal_timeline_profit_rate'),
        percentText(new SafeDecimal(profit ?? 0).mul(100), { sign: true }),
      ],
    has(top) &&
      has(bottom) && [
        'range',
        $st('signal_timeline_top_bottom_price'),
        `${fromTo(exact(bottom), exact(top))} ${quote}`,
      ],
    !isEnd &&
      has(signal.condition) &&
      Number(signal.condition) > 0 && [
        'condition',
        $st('signal_timeline_condition'),
        priceWithCoin(signal.condition, quote, { exact: true }),
      ],
    has(opened) &&
      Number(opened) > 0 && ['openPrice', $st('signal_open_price'), priceWithCoin(opened, quote, { exact: true })],
    !isEnd && !isOldNews(signal, now) && !!price && ['price', $st('signal_current_price'), withChange()],
    coins.length > 1 && ['allocation', $st('signal_timeline_allocation'), shares.join(', ')],
    waitsFor.length > 0 && ['triggers', $st('signal_timeline_condition'), waitsFor.join(', ')],
    coins.length === 1 &&
      priceStep(first, quote) !== '' && ['step', $st('signal_timeline_mtg_price_scale'), priceStep(first, quote)],
    coins.length === 1 &&
      has(first?.take_profit_ratio) && [
        'takeProfit',
        $st('signal_timeline_mtg_take_profit_ratio'),
        percentText(new SafeDecimal(first?.take_profit_ratio ?? 0).mul(100)),
      ],
  ];
  return rows.flatMap((row) => (row ? [{ name: row[0], title: row[1], value: row[2] }] : []));
}
