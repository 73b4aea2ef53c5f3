/*
 * Stands between a form and the sending of its limit orders. It sends nothing itself: the caller's
 * function is either run at once or handed to the confirmation, which gets the sum given away, the
 * current price and the prices in doubt.
 */
import type { Translate } from '@/core/i18n/translate';
import { LimitTradingProcessor } from '@/lib/bot-trading/manual/LimitTradingProcessor';
import { amountText, fromTo, priceText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { CustomParam } from '@/lib/trade/api/orderRequest';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import { submitText } from './FormFoot';

interface Market {
  symbol: SymbolRecord;
  side: ExchangeOrderSide;
  /** The current price; nothing while it isn't known. */
  latest?: string;
}

/**
 * Places limit orders that belong together, the cheapest first. An order with a mistyped price could trade at once, so
 * the user is asked first when a price is far from the current one.
 */
export async function askAboutPrice(
  orders: readonly CustomParam[],
  { symbol, side, latest }: Market,
  $st: Translate,
  place: () => Promise<boolean>,
): Promise<void> {
  const isWrong = ({ price }: CustomParam) => LimitTradingProcessor.isPriceUnreasonable(price, side, latest);
  // One doubtful price is enough to ask about the whole group, as the orders are placed together.
  if (!orders.some(isWrong)) {
    await place();
    return;
  }
  const { quoteDisplay, baseDisplay } = symbol;
  // A buy gives away quote coins, a sale base coins. For 0.1 at 50000 and 0.1 at 51000, a buy
  // shows 5000 + 5100 = 10100 and a sale shows 0.2.
  const given =
    side === ExchangeOrderSide.buy
      ? amountText(SafeDecimal.sum(orders.map(({ price, amount }) => SafeDecimal.mul(price, amount))), quoteDisplay, {
          exact: true,
        })
      : amountText(SafeDecimal.sum(orders.map(({ amount }) => amount)), baseDisplay, { exact: true });
  // The ends suffice because the cheapest order comes first. The set drops a repeated text, so one
  // order, or several whose ends read alike, leaves a single price; the highest is then undefined
  // and the singular wording is used.
  const prices = [...new Set([orders.at(0), orders.at(-1)].map((order) => priceText(order?.price, { exact: true })))];
  const [lowest = '', highest] = prices;
  await confirmMoney({
    title: $st('unreasonable_price_title'),
    leaves: given,
    facts: [
      { name: 'latest', title: $st('grid_current_price'), value: priceWithCoin(latest, quoteDisplay, symbol) },
      {
        name: 'price',
        title: $st(highest ? 'placed_prices_key' : 'placed_price_key'),
        value: `${highest ? fromTo(lowest, highest) : lowest} ${quoteDisplay}`,
      },
    ],
    warnings: [$st(highest ? 'trade_split_price_out_range_tip' : 'trade_limit_price_out_range_tip')],
    action: submitText(symbol, side, $st),
    send: place,
  });
}
