/*
 * Offers a sheet for adding quote coins to a running grid, and sends the amount in the way that
 * fits the bot's type. The live price gives the sheet its least amount and, compared with the
 * bottom of the range, its text. One of the two ways sends the range back along with the money, so
 * the range is read as exact text.
 */
import { useTickerWithExchangeInterval } from '@/core/market/tickerHooks';
import { AddPositionSheet, type Desk, moveInvestment, sendChange } from '@/features/bots';
import { runningGrid } from '@/lib/bot-trading/grid/runningGrid';
import { useGridMinAddPosition } from '@/lib/bot-trading/grid/serviceHooks';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { getTransferErrorMessage } from '@/lib/trade/serverErrors/transferErrors';
import { GridAdjustPositionType, TransferType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

type Growing = OrderOf<'gridV3' | 'gridV4'>;

/**
 * Decimals for the amount of a `gridV4` bot while its market gives no cost precision.
 */
const COST_PLACES = 2;

/** Range of a running grid, to the last digit: the grid keeps its prices. */
export function rangeOf(bot: Growing) {
  const grid = runningGrid(bot);
  // Nothing is rounded here: 0.00000025 stays as it is, where a text made for display could shift
  // the grid's prices.
  const text = (value: DecimalInput) => new SafeDecimal(value).toString();
  return { top: text(grid?.top), bottom: text(grid?.bottom), row: text(grid?.count) };
}

/**
 * Adds money to a running grid. A grid of the third generation just receives the money. One of the fourth is set up
 * anew with the larger investment.
 */
function addTo(bot: Growing, amount: string, desk: Desk): void {
  const { api, $st } = desk;
  const { id: orderId, orderType } = bot;
  if (bot.orderType === ExchangeOrderType.gridV3) {
    moveInvestment(bot, 'in', amount, desk);
    return;
  }
  // `quote_invest` is the added amount alone, not the new total. The base part is zero because the
  // sheet takes quote coins only.
  const params = {
    ...rangeOf(bot),
    base_invest: '0',
    quote_invest: amount,
    type: GridAdjustPositionType.addPosition,
  };
  sendChange(api.gridV4AdjustParams({ orderId, orderType, params }), 'fsa_order_add_position_success', desk, {
    textOf: (refusal) => getTransferErrorMessage(TransferType.investment, refusal, $st, 'in'),
  });
}

export function GridAddPositionSheet({ bot, desk }: { bot: Growing; desk: Desk }) {
  const { base, baseDisplay, quote } = bot;
  const symbol = useSymbol(base, quote);
  const price = useTickerWithExchangeInterval(base, quote, 5000)?.latest;
  const least = useGridMinAddPosition(bot, symbol, price ? new SafeDecimal(price).toString() : '', desk.api);
  // False while there is no price, so the usual text shows until then. A price equal to the bottom
  // doesn't count as below.
  const isBelow = !!price && new SafeDecimal(price).lt(runningGrid(bot)?.bottom);
  return (
    <AddPositionSheet
      coin={quote}
      places={bot.orderType === ExchangeOrderType.gridV4 ? (symbol?.precisionCost ?? COST_PLACES) : 8}
      least={least}
      text={isBelow ? 'grid_add_position_below_des' : 'grid_add_position_des'}
      textValues={{ base: baseDisplay }}
      onAdd={(amount) => addTo(bot, amount, desk)}
    />
  );
}
