/*
 * Turns a hedge grid that hasn't started yet into texts for the screen. The confirm hook asks the
 * exchange through `useTradeInfo`, then derives the split of the money and the liquidation warning
 * from that one answer, while the invested amounts and the leverage come straight from the forms.
 * The row builder works on one grid at a time: it needs the fee rate before it can show a profit
 * per grid, and it takes the liquidation price from its caller. Nothing is stored here, so each
 * render works the figures out again.
 */
import { amountText, fromTo, percentText, priceText } from '../../common/figures';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GRID_TYPE } from '../../trade/wireBotSettings';
import type { WireHedgeTradeInfo } from '../../trade/wireFuturesGrid';
import { profitPerGridDesc, shownProfitPerGrid } from '../grid/profitPerGrid';
import { useFeeRate } from '../grid/serviceHooks';
import { type HedgeOrderData, type HedgeSideForm, investedIn, sidesOf } from './hedgeForm';
import { hedgeLiquidation } from './hedgeSide';
import { useTradeInfo } from './hedgeTradeInfo';
import { liquidationInRange, unionOf } from './sides';

export type MoneyShares = readonly [positions: string, orders: string, reserve: string];
/**
 * Shown in place of percentages when there is no money to divide.
 */
const UNKNOWN_SHARES: MoneyShares = ['--', '--', '--'];

/** Division of the money, in percent: margin of both positions, margin and fees of waiting orders, reserve. */
export function moneyShares(info: WireHedgeTradeInfo | undefined): MoneyShares {
  const { long, short, estimate_extra_margin: reserve } = info ?? {};
  const positions = SafeDecimal.sum([long?.estimate_position_occupy_margin, short?.estimate_position_occupy_margin]);
  const orders = SafeDecimal.sum([
    long?.estimate_order_occupy_margin,
    short?.estimate_order_occupy_margin,
    long?.estimate_fee,
    short?.estimate_fee,
  ]);
  // The shares are parts of this sum, so a sum of 0 has to leave before `shareOf` divides by it.
  const whole = SafeDecimal.sum([positions, orders, reserve]);
  if (whole.isZero()) return UNKNOWN_SHARES;
  const shareOf = (part: SafeDecimal) => part.div(whole).mul(100).toDP(2);
  // With 1 for positions, 1 for orders and 1 in reserve, `first` is 33.33 and `rest` 66.67;
  // `second` becomes 33.33 and the reserve gets the remaining 33.34. With 1, 2 and no reserve,
  // `second` takes the whole 66.67 and the reserve shows 0.
  const first = shareOf(positions);
  const rest = new SafeDecimal(100).sub(first);
  // The last part that isn't 0 takes what was lost by rounding, so that all three make 100.
  const second = new SafeDecimal(reserve).isZero() ? rest : SafeDecimal.min(rest, shareOf(orders));
  return [percentText(first), percentText(second), percentText(rest.sub(second))];
}

export interface ConfirmOptions {
  orderData: HedgeOrderData;
  symbol: SymbolRecord;
  currentPrice: string;
  $st: TextLookup;
}

/** Figures of both grids together, for the sheet before a hedge grid starts. */
export function useConfirmSheetDataForUI({ orderData, symbol, currentPrice, $st }: ConfirmOptions) {
  // `isFocused` isn't passed, so its default applies and a moving price leads to new questions
  // while the sheet is in use.
  const { tradeInfo, loading, failure } = useTradeInfo({ orderData, currentPrice });
  const { totalInvest, totalInvestLeverage } = investedIn(orderData);
  // One leverage stands for the whole bot: that of the long grid, or of the short one if there is
  // no long grid.
  const leverage = (orderData.long ?? orderData.short)?.leverage;
  const liquidPrice = hedgeLiquidation(tradeInfo);
  // A long grid from 90 to 110 and a short one from 100 to 120 give 90 to 120. Without any grid
  // the range is undefined, and then there is no liquidation warning either.
  const range = unionOf(sidesOf(orderData).map(({ bottom: low, top: high }) => ({ low, high })));
  const amount = (value: string) => amountText(value, symbol.quoteDisplay);
  return {
    createOrderParams: [
      { label: $st('trade_leverage'), value: leverage ? `${leverage}x` : '--' },
      { label: $st('hedge_grid_total_actual_invest'), value: amount(totalInvest) },
      { label: $st('hedge_grid_total_leverage_actual_invest'), value: amount(totalInvestLeverage) },
      { label: $st('hedge_grid_total_margin'), value: amount(orderData.extra_margin_amount || '0') },
    ],
    percent: moneyShares(tradeInfo),
    liquidPrice,
    loading,
    error: failure,
    liquidPriceInRangeTips: liquidationInRange(range, liquidPrice, $st),
  };
}

export interface SummaryRow {
  title: string;
  value: string;
  /**
   * Set on the row of the liquidation price alone, so that a caller can tell it from the others
   * without comparing translated titles.
   */
  type?: 'liquidPrice';
}

export interface SummaryOptions {
  data: HedgeSideForm | undefined;
  /**
   * Leaving this out drops the row of the liquidation price.
   */
  liquidPrice?: DecimalInput;
  symbolInfo: SymbolRecord | undefined;
  tradeAPI: TradeAPI;
  $st: TextLookup;
}

/** Rows about one grid of a hedge grid; undefined until its fee is known. */
export function useTrendOrderForUI(options: SummaryOptions): readonly SummaryRow[] | undefined {
  const { data, liquidPrice, symbolInfo: symbol, tradeAPI, $st } = options;
  // The hook has to run before the early return below, because React needs the same hooks in the
  // same order at each render.
  const { fee } = useFeeRate(symbol, tradeAPI);
  // An empty fee means that it isn't known yet; a fee of '0' is a real one and passes.
  if (!data || !symbol || fee === '') return undefined;
  const { top, bottom, row: count, grid_type: gridType, leverage, quote_investment } = data;
  const profit = shownProfitPerGrid({ top, bottom, count, gridType }, fee, symbol.precision);
  // Every type other than geometric is named arithmetic.
  const spacing = $st(gridType === GRID_TYPE.geometric ? 'grid_geometric_short' : 'grid_arithmetic_short');
  const rows: SummaryRow[] = [
    {
      title: $st('trade_pair'),
      value: `${symbol.baseDisplay}${symbol.quoteDisplay} ${$st('futures_perpetual_short')}`,
    },
    { title: $st('grid_pro_price_interval'), value: fromTo(priceText(bottom, symbol), priceText(top, symbol)) },
    { title: $st('hedge_grid_row_count'), value: `${count} ${spacing}` },
    { title: $st('trade_profit_per_grid_no_fee_br'), value: profitPerGridDesc(profit) || '--' },
    {
      title: $st('hedge_grid_invest'),
      value: `${amountText(quote_investment, symbol.quoteDisplay)} (${leverage}x)`,
    },
  ];
  // Only undefined leaves the row out. A price of 0 still gets one, with whatever text `priceText`
  // makes of it.
  if (liquidPrice === undefined) return rows;
  return [...rows, { title: $st('est_liq_price'), value: priceText(liquidPrice, symbol), type: 'liquidPrice' }];
}
