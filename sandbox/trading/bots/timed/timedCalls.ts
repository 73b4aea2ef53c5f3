import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireSlicedOrderData } from '@/lib/trade/wireBotData';
import { wholeNumberOf } from '../../../pages';
import { botOrderRecord } from '../../records';
import type { BotCalls } from '../Bot';
import type { TimedBot } from './TimedBot';

const PAGE = 10;

/** Requests of a user about a bot of the first generation that trades at fixed times. */
export const timedCalls = (bot: TimedBot): BotCalls => ({
  'GET exchange_orders': ({ query }) => {
    const size = wholeNumberOf(query.pgnm) || PAGE;
    const start = wholeNumberOf(query.pgno) * size;
    return bot.orders
      .toReversed()
      .slice(start, start + size)
      .map(botOrderRecord);
  },
  'POST recover': () => bot.tryAgain(),
});

/** Sums of spent and received coins, as the records of these bots have them. */
export function slicedData(bot: TimedBot) {
  const { orders, market } = bot;
  const sum = (part: (order: (typeof orders)[number]) => SafeDecimal) => SafeDecimal.sum(orders.map(part));
  const isSale = orders[0]?.side === 'sell';
  const base = sum(({ filled }) => market.lot.mul(filled));
  const quote = sum(({ cost, fee }) => (isSale ? cost.sub(fee) : cost.add(fee)));
  const [investment, traded] = isSale ? [base, quote] : [quote, base];
  return {
    traded: traded.toString(),
    traded_count: orders.length,
    investment: investment.toString(),
    total_fee: sum(({ fee }) => fee).toString(),
    last_invest_time: Math.floor((orders.at(-1)?.createdAt ?? 0) / 1000),
    can_retry: bot.canRetry,
  } satisfies WireSlicedOrderData;
}
