import { amountText } from '../../../common/figures';
import { type DecimalInput, SafeDecimal } from '../../../common/SafeDecimal';
import type { SymbolRecord } from '../../../quotation/symbolRecord';
import type { Translate } from '../../../trade/serverErrors/serviceError';
import { AdjustParamsType, GridHedgeFuturesHedgeType, type WireAdjustRecord } from '../../../trade/wireFuturesGrid';
import { isNumber } from '../../isNumber';
import { type GridOrder, gridOf, titleOf } from './adjustTitles';
import { closedRows, openedRows, type RecordRow, recordRows } from './recordRows';

export interface RecordContext {
  order: GridOrder;
  symbol: SymbolRecord;
  /** Whether the halves of a hedge grid are called positions, and not bots. */
  areSidesPositions?: boolean;
  $st: Translate;
}

/** A change as people read it. */
export interface AdjustItem {
  typeTitle: string;
  /** What it moved. */
  invest: string;
  subTitle: string;
  /** Whether `invest` has a second line. */
  subExtra: boolean;
  /** What it did, of a hedge grid with both halves: its long one. */
  paramsTitle: string;
  paramsDisplay: readonly RecordRow[];
  /** Its short one. */
  paramsExtraTitle: string;
  paramsExtraDisplay?: readonly RecordRow[];
  extraMargin?: RecordRow;
}

/** What a locked position is paid with, and what an ended bot's coins are sold for. */
export const LOCKED_QUOTE = 'USDT';

const { hedge, long } = GridHedgeFuturesHedgeType;
const { open, close, adjust_params, invest_in, invest_out, update_leverage, sell_to_usdt } = AdjustParamsType;
const SUCCESS = 'success';

type FuturesGridData = NonNullable<ReturnType<typeof gridOf>>;

const sum = (...amounts: DecimalInput[]): SafeDecimal =>
  amounts.reduce<SafeDecimal>((total, amount) => total.add(amount), new SafeDecimal(0));

/** What was left after each step of closing: the profit share goes first, then the fee, and the rest may be sold. */
function leftAfter(type: AdjustParamsType, grid: FuturesGridData): SafeDecimal | undefined {
  const { quote_amount_before_sell: rest, bonus_fee, shared_profit } = grid;
  switch (type) {
    case 'close':
      return sum(rest, shared_profit, bonus_fee);
    case 'share_ratio':
      return sum(rest, bonus_fee);
    case 'bonus_fee':
      return sum(rest);
    default:
      return undefined;
  }
}

function hedgeInvestment(record: WireAdjustRecord): DecimalInput {
  if (record.hedge_type === hedge) return record.invest_amount;
  return record.hedge_type === long ? record.long_quote_investment : record.short_quote_investment;
}

function investText(record: WireAdjustRecord, { order, symbol: { quoteDisplay }, $st }: RecordContext): string {
  const { type, invest_amount, invest_coin = quoteDisplay } = record;
  const grid = gridOf(order);
  const left = (amount: string) => $st('grid_position_get', { amount });
  const added = (amount: DecimalInput, coin: string) =>
    $st('grid_futures_trans_in_adjust_params', { amount: amountText(amount, coin) });
  if (grid) {
    const rest = leftAfter(type, grid);
    if (rest) return left(amountText(rest, quoteDisplay));
    if (type === 'bonus_back') return left(amountText(grid.unlock_usdt_amount, LOCKED_QUOTE));
    if (type === sell_to_usdt) {
      const sold = left(amountText(sum(grid.unlock_usdt_amount, grid.bonus_back_usdt), LOCKED_QUOTE));
      return hasUnsold(grid) ? `${sold}\n+ ${amountText(grid.unlock_quote_amount, quoteDisplay)}` : sold;
    }
    if (grid.locked_order && type === open) return added(record.init_usdt_investment, invest_coin);
    if (grid.locked_order && type === invest_in) return added(record.usdt_invest, invest_coin);
    if (grid.locked_order && type === adjust_params) return added(invest_amount, invest_coin);
  }
  switch (type) {
    case open:
      return amountText(grid ? invest_amount : hedgeInvestment(record), quoteDisplay);
    case adjust_params:
      return new SafeDecimal(invest_amount).gt(0) ? added(invest_amount, quoteDisplay) : '';
    case invest_out:
      return $st('gf_reduce_posttion_list_content', { amount: amountText(invest_amount, quoteDisplay) });
    case update_leverage: {
      const change = new SafeDecimal(record.quote_investment);
      const isLower = new SafeDecimal(record.old_leverage).gt(record.new_leverage);
      const isIn = change.isZero() ? isLower : change.gt(0);
      const key = isIn
        ? 'grid_futures_leverage_change_invest_change_in'
        : 'grid_futures_leverage_change_invest_change_out';
      return $st(key, { amount: amountText(change.abs(), quoteDisplay) });
    }
    case 'open_buy_quote':
      return $st('grid_futures_open_position_agent_value', { amount: amountText(invest_amount, quoteDisplay) });
    default:
      // Pausing moves nothing.
      return isNumber(invest_amount) ? amountText(invest_amount, quoteDisplay) : '';
  }
}

const hasUnsold = (grid: FuturesGridData): boolean => new SafeDecimal(grid.unlock_quote_amount).gt(0);

function subTitleOf(record: WireAdjustRecord, { order, symbol, $st }: RecordContext): string {
  const { type, status, base_amount, invest_amount, invest_out_target, quote_investment } = record;
  const isDone = status === SUCCESS;
  if (type === adjust_params && new SafeDecimal(base_amount).isZero()) {
    return $st(isDone ? 'grid_futures_adjust_price_range_result_unchanged' : 'grid_futures_adjust_price_range_failed');
  }
  if (status === 'error') return $st('grid_futures_change_failed');
  if (type === adjust_params && new SafeDecimal(invest_amount).gt(0)) {
    return $st('grid_futures_adjust_price_range_result_add_position');
  }
  if (type === invest_out && invest_out_target === 'BOT') return $st('gf_reduce_position_return_list_to_bot_tip');
  if (type === update_leverage && isDone && new SafeDecimal(quote_investment).lt(0)) {
    return $st('grid_futures_leverage_info_subTitle');
  }
  const grid = gridOf(order);
  if (type !== sell_to_usdt || !grid || !hasUnsold(grid)) return '';
  const coins = amountText(grid.unlock_quote_amount, symbol.quoteDisplay);
  return $st('strategy_copy_close_order_back_des_1', { coins });
}

/** Both halves of a hedge grid, where the record is about both. */
function sidesOf(record: WireAdjustRecord, context: RecordContext): Partial<AdjustItem> {
  const { order, symbol, areSidesPositions, $st } = context;
  if (gridOf(order) || record.hedge_type !== hedge || (record.type !== open && record.type !== close)) return {};
  const isOpen = record.type === open;
  const { short_base_amount: amount = 0, short_avg_price: price, short_quote_investment: invested = 0 } = record;
  const margin = amountText(record.extra_margin, symbol.quoteDisplay);
  return {
    paramsTitle: $st(areSidesPositions ? 'future_position_long' : 'hedge_grid_add_bot_long'),
    paramsExtraTitle: $st(areSidesPositions ? 'future_position_short' : 'hedge_grid_add_bot_short'),
    paramsExtraDisplay: isOpen ? openedRows(invested, amount, price, context) : closedRows(amount, price, context),
    extraMargin: isOpen ? { title: $st('grid_futures_dynamic_margin'), value: margin } : undefined,
  };
}

export function parseRenderAdjustItem<T extends WireAdjustRecord>(record: T, context: RecordContext): T & AdjustItem {
  const title = titleOf(record, context.order);
  const grid = gridOf(context.order);
  return {
    ...record,
    typeTitle: title ? context.$st(title) : '',
    invest: investText(record, context),
    subTitle: subTitleOf(record, context),
    subExtra: record.type === sell_to_usdt && !!grid && hasUnsold(grid),
    paramsTitle: '',
    paramsExtraTitle: '',
    paramsDisplay: recordRows(record, context),
    ...sidesOf(record, context),
  };
}
