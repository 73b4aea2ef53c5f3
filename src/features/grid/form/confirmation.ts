/*
 * Turns a grid request and the parameters behind it into plain data for a confirmation: rows of
 * text, the split of the coins at the start, and a warning if there is cause for one.
 * `confirmationOf` joins the three. Range, row count and stops are read from the request, the
 * coins, the investment and the trigger from the parameters, so both arguments must belong to the
 * same grid.
 */
import { typedConditionText } from '@/features/bots';
import type { GridProRequestParams } from '@/lib/bot-trading/grid/createRequest';
import { startPrice } from '@/lib/bot-trading/grid/createRequest';
import { GridClassicProcessor, type GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { profitPerGridDesc } from '@/lib/bot-trading/grid/profitPerGrid';
import { isNumber } from '@/lib/bot-trading/isNumber';
import { amountText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Translate } from '@/lib/trade/serverErrors/serviceError';
import type { ConfirmationRow, GridConfirmation } from './GridProConfirm';

const EXACT = { exact: true } as const;

/** The facts of a grid that is about to be created. What isn't set has no row. */
export function createCheckParamsAlertItems(
  request: GridProRequestParams,
  params: GridUserParams,
  $st: Translate,
): ConfirmationRow[] {
  const { symbol, invest, earnCoinDisplay, useAllCoins, profitPerGrid } = params;
  const { baseDisplay, quote } = symbol;
  // A value that fails `isNumber` becomes undefined, which is the sign for the filter below to
  // leave out its row.
  const price = (value: string | undefined) => (isNumber(value) ? amountText(value, quote, EXACT) : undefined);
  // These rows are there for every grid. A request with 21 rows counts 21 prices and 20 grids
  // between them. With `useAllCoins`, `invest` is the amount of one order in the base coin, hence
  // the other title and unit.
  const rows: ConfirmationRow[] = [
    { name: 'pair', title: $st('sort_pair'), value: `${baseDisplay}/${quote}` },
    { name: 'earnCoin', title: $st('grid_param_invest_earn'), value: earnCoinDisplay },
    {
      name: 'range',
      title: $st('trade_price_range'),
      value: `${priceText(request.bottom, EXACT)} - ${priceText(request.top, EXACT)}`,
    },
    {
      name: 'count',
      title: $st('gird_row_count'),
      value: $st('grid_count_of_prices', { prices: request.row, grids: request.row - 1 }),
    },
    { name: 'profit', title: $st('trade_profit_per_grid_no_fee'), value: profitPerGridDesc(profitPerGrid) },
    useAllCoins
      ? { name: 'invest', title: $st('trade_grid_per_volume'), value: amountText(invest, baseDisplay, EXACT) }
      : { name: 'invest', title: $st('trading_total_investment'), value: amountText(invest, earnCoinDisplay, EXACT) },
  ];
  const stops: ConfirmationRow[] = [
    { name: 'trigger', title: $st('trade_conditional'), value: typedConditionText(params, $st) },
    { name: 'stopLoss', title: $st('trade_stop_loss'), value: price(request.loss_stop) },
    { name: 'takeProfit', title: $st('trade_take_profit'), value: price(request.profit_stop) },
  ];
  // The filter tests for `undefined` alone, so an empty text would still get a row.
  return [...rows, ...stops.filter(({ value }) => value !== undefined)];
}

/** From where on a lower price is likely to be a slip of the finger, as a multiple of the price at the start. */
const IRRATIONAL = 2;

export function creatCheckPriceIrrationals(bottom: string, price: string, $st: Translate): string | undefined {
  // Exactly twice the price still passes: at a price of 150, a bottom of 300 gives no warning and
  // 300.01 does.
  const isFarAbove = new SafeDecimal(bottom).gt(SafeDecimal.mul(price, IRRATIONAL));
  return isFarAbove ? $st('grid_pro_confirm_show_bottom_price_rationality_tips') : undefined;
}

function sharesOf(params: GridUserParams): GridConfirmation['shares'] {
  // The fraction becomes a percentage: 0.51 gives 51 for the base and 49 for the quote. The check
  // below tests the object and not its figure, so a share of zero still yields 0 and 100, and only
  // an unknown one yields no shares.
  const base = SafeDecimal.known(GridClassicProcessor.calculateBasePercentage(params))?.mul(100);
  if (!base) return undefined;
  return { base: base.toNumber(), quote: new SafeDecimal(100).sub(base).toNumber() };
}

export const confirmationOf = (
  request: GridProRequestParams,
  params: GridUserParams,
  $st: Translate,
): GridConfirmation => ({
  base: params.symbol.baseDisplay,
  quote: params.symbol.quote,
  rows: createCheckParamsAlertItems(request, params, $st),
  shares: sharesOf(params),
  warning: creatCheckPriceIrrationals(params.bottom, startPrice(params), $st),
});
