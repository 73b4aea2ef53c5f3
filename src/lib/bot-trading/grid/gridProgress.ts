/*
 * Turns the state of a grid that is opening or closing into a fraction for a progress bar and a
 * translated text. `gridProgress` picks the direction by the outer state, and then `opening` or
 * `closing` picks the stage by the inner status. Each stage has a fixed fraction; only the counts
 * within the texts move, driven by the `steps` that the caller passes in. A combination without a
 * stage ends in the shared `NO_PROGRESS`, which hides the bar.
 */
import { amountText, priceText } from '../../common/figures';
import type { DecimalInput } from '../../common/SafeDecimal';
import { ExchangeSymbolType, type SymbolRecord } from '../../quotation/symbolRecord';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { GridFuturesTrend } from '../../trade/wireBotSettings';
import { ExchangeOrderStatus, OrderInnerStatus } from '../../trade/wireOrderStates';

/** States in which the orders of a grid are being placed. */
export const includeOpenPositionStatus: readonly (OrderInnerStatus | undefined)[] = [
  OrderInnerStatus.initGrid,
  OrderInnerStatus.resuming,
  OrderInnerStatus.pausing,
  OrderInnerStatus.adjustInitGrid,
  OrderInnerStatus.adjustParamsInitGrid,
];

/** A grid that is opening or closing. */
export interface MovingGrid {
  state: ExchangeOrderStatus;
  innerStatus?: OrderInnerStatus;
  quote: string;
  trend?: string;
  earnCoin?: string;
  /** Number of prices. */
  number: number;
  baseAmount: DecimalInput;
  quoteAmount: DecimalInput;
  /**
   * While this holds, the early stages hide their progress, since the grid may wait for its price
   * for any length of time.
   */
  isConditionAndNotTriggered: boolean;
  convertCoin: boolean;
  /**
   * Taken off `transactionAmount` to get the number of orders that are left to cancel.
   */
  filledOrdersAmount: number;
  transactionAmount: number;
  openPositionBuyLimit?: DecimalInput;
  openPositionSellLimit?: DecimalInput;
}

export interface GridProgress {
  /** Progress from 0 to 1. */
  value: number;
  content: string;
  /**
   * Can be false although `content` has a text: a grid that waits for its price still says so.
   */
  showProgress: boolean;
}

/** Leaves the coin out of an amount, since the texts name it themselves. */
const COUNT = { unit: false };

const NO_PROGRESS: GridProgress = { value: 0, content: '', showProgress: false };

interface ProgressContext {
  symbol: Pick<SymbolRecord, 'baseDisplay' | 'precision' | 'symbolType'>;
  /** Number of orders placed or cancelled so far. The service doesn't count them, so about one a second is assumed. */
  steps: number;
  $st: TextLookup;
}

/** Shown count of orders. A total of several is never reached: only the service knows when the last one is done. */
const upTo = (steps: number, total: number): { current: number; total: number } => ({
  current: Math.max(1, Math.min(steps, total - 1)),
  total,
});

function openingText(grid: MovingGrid, { symbol, $st }: ProgressContext): string {
  const { baseDisplay: base, symbolType, precision } = symbol;
  // Any trend but long takes the sell limit, a missing one included.
  const limit = grid.trend === GridFuturesTrend.long ? grid.openPositionBuyLimit : grid.openPositionSellLimit;
  const price = priceText(limit, { precision });
  const count = amountText(grid.baseAmount, base, COUNT);
  // This text names no price, so it leaves before the values with a price are put together.
  if (symbolType === ExchangeSymbolType.leveraged_coin) return $st('grid_pro_open_order_content4_1', { base, count });
  const values = { base, count, price, quote: grid.quote };
  return symbolType === ExchangeSymbolType.future_perpetual
    ? $st('grid_pro_open_order_content4_1_3', values)
    : $st('grid_pro_open_order_content4_1_1', values);
}

/**
 * Buying the coins and placing the orders show their progress whatever `waits` says; the two
 * stages before them depend on it. An unlisted or missing inner status gives no progress.
 */
function opening(grid: MovingGrid, context: ProgressContext): GridProgress {
  const { steps, $st } = context;
  const waits = grid.isConditionAndNotTriggered;
  switch (grid.innerStatus) {
    case OrderInnerStatus.prepare:
    case OrderInnerStatus.lockCurrency:
      return { value: 0.25, content: $st('grid_pro_open_order_content1'), showProgress: !waits };
    case OrderInnerStatus.conditionLock: {
      const content = waits ? $st('grid_pro_open_order_content2') : $st('grid_pro_open_order_content3');
      return { value: 0.5, content, showProgress: !waits };
    }
    case OrderInnerStatus.openPosition:
      return { value: 0.75, content: openingText(grid, context), showProgress: true };
    case OrderInnerStatus.initGrid: {
      // One level stays without an order, so 5 prices make 4 orders. After 2 steps the text gets 2
      // of 4, and after 10 steps it stays at 3 of 4. At 0 steps it already counts 1.
      const content = $st('grid_pro_open_order_content5', upTo(steps, grid.number - 1));
      return { value: 1, content, showProgress: true };
    }
    default:
      return NO_PROGRESS;
  }
}

function closing(grid: MovingGrid, { symbol, steps, $st }: ProgressContext): GridProgress {
  const { innerStatus, quote, transactionAmount, filledOrdersAmount } = grid;
  if (innerStatus === OrderInnerStatus.destroyGrid) {
    // With 10 orders of which 4 are filled, 6 are left to cancel, and 3 steps show as 3 of 6.
    const content = $st('grid_pro_cancel_order_content1', upTo(steps, transactionAmount - filledOrdersAmount));
    return { value: 0.33, content, showProgress: true };
  }
  if (innerStatus !== OrderInnerStatus.closePosition) return NO_PROGRESS;
  const base = symbol.baseDisplay;
  // A function, so that the amount is formatted only when the coins are converted. A grid that
  // earns its quote coin tells the amount of the base coin; otherwise the amount of the quote coin
  // is told.
  const sold = () =>
    grid.earnCoin === quote
      ? $st('grid_pro_cancel_order_content3_1', { base, count: amountText(grid.baseAmount, base, COUNT) })
      : $st('grid_pro_cancel_order_content3_2', { base, count: amountText(grid.quoteAmount, quote, COUNT), quote });
  return {
    value: 0.66,
    content: grid.convertCoin ? sold() : $st('grid_pro_cancel_order_content4'),
    showProgress: true,
  };
}

/** Progress of a grid that is opening or closing, with a text. */
export function gridProgress(grid: MovingGrid | undefined, context: ProgressContext): GridProgress {
  // The state has to be checked before the inner status, because each direction knows only its own
  // stages. Without a grid both comparisons fail and nothing is shown.
  if (grid?.state === ExchangeOrderStatus.submitted) return opening(grid, context);
  return grid?.state === ExchangeOrderStatus.canceling ? closing(grid, context) : NO_PROGRESS;
}
