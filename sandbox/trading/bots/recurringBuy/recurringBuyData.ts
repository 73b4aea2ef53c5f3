/*
 * Turns the state of a recurring buy into the record that is sent out, computed afresh from its
 * orders, interests and closing at each call. Totals come from the whole order list, while the
 * closing fields stay null until `closing` is set.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireDcaData } from '@/lib/trade/wireBotData';
import { NOTHING } from '../timed/TimedBot';
import type { RecurringBuy } from './RecurringBuy';

const PLACES = 12;

/**
 * Cuts digits off instead of rounding up, so a written amount is never above the real one:
 * 0.1234567890129 becomes 0.123456789012.
 */
const written = (amount: SafeDecimal): string => amount.toDP(PLACES, SafeDecimal.ROUND_DOWN).toString();

/** Record of a recurring buy (`qv_order_data`). */
export function recurringBuyData(bot: RecurringBuy): WireDcaData {
  const { market, rules, orders, closing, interests } = bot;
  // `filled` counts amount steps, so the lot size turns it into coins: with a lot of 0.001, fills
  // of 5 and 7 give 0.012.
  const bought = SafeDecimal.sum(orders.map(({ filled }) => market.lot.mul(filled)));
  const cost = SafeDecimal.sum(orders.map((order) => order.cost));
  // The average price falls back to '0' while nothing is bought, which avoids a division by zero.
  return {
    side: 'buy',
    enable_staking: bot.stakes,
    staking_apr: bot.interestRate,
    share_ratio: bot.shareRatio,
    trigger_time: bot.startAt || null,
    quote_total_investment: written(bot.invested()),
    current_quote_amount: written(bot.quoteAmount),
    init_quote_price: '1',
    closed_quote_price: closing ? '1' : null,
    closed_quote_amount: closing ? written(closing.quoteBefore) : null,
    convert_into_earn_coin: closing?.isSold ?? false,
    portfolio: [
      {
        qv_order_id: bot.origin.id,
        base: market.base.code,
        is_deleted: false,
        interval: rules.interval,
        per_volume: rules.perVolume.toString(),
        price_limit: rules.priceLimit.toString(),
        order_count: orders.length,
        raw_base_amount: written(bought),
        average_price: bought.gt(0) ? written(cost.div(bought)) : '0',
        total_fee_in_base: '0',
        total_fee_in_quote: written(SafeDecimal.sum(orders.map(({ fee }) => fee))),
        current_base_amount: written(bot.baseAmount),
        closed_base_amount: closing ? written(closing.baseBefore) : null,
        closed_price: closing ? written(closing.price) : null,
        staking_amount: written(bot.stakes && !closing ? bot.baseAmount : NOTHING),
        staking_profit: written(SafeDecimal.sum(interests.map(({ amount }) => amount))),
        first_trade_time: bot.firstBuyAt || null,
        last_trade_time: orders.at(-1)?.createdAt ?? null,
      },
    ],
  };
}
