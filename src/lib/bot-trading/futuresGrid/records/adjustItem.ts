import { amountText } from '../../../common/figures';
import { SafeDecimal } from '../../../common/SafeDecimal';
import type { SymbolRecord } from '../../../quotation/symbolRecord';
import type { TextLookup } from '../../../trade/serverErrors/serviceError';
import { AdjustParamsType, GridHedgeFuturesHedgeType, type WireAdjustRecord } from '../../../trade/wireFuturesGrid';
import { isSet } from '../../isSet';
import { type GridOrder, gridOf, titleOf } from './adjustTitles';
import { hasUnsold, movedMoney } from './movedMoney';
import { closedRows, openedRows, type RecordRow, recordRows } from './recordRows';

export interface RecordContext {
  order: GridOrder;
  symbol: SymbolRecord;
  /** Whether the halves of a hedge grid are called positions, not bots. */
  areSidesPositions?: boolean;
  $st: TextLookup;
}

/** A change of a bot, as its list shows it. */
export interface AdjustItem {
  typeTitle: string;
  /** Money that the change has moved. */
  invest: string;
  subTitle: string;
  /** Whether the text of `invest` has a second line. */
  subExtra: boolean;
  /** Title of `paramsDisplay`. In a record about both halves of a hedge grid, those rows are about the long half. */
  paramsTitle: string;
  paramsDisplay: readonly RecordRow[];
  /** Title of `paramsExtraDisplay`, which is about the short half of a hedge grid. */
  paramsExtraTitle: string;
  paramsExtraDisplay?: readonly RecordRow[];
  extraMargin?: RecordRow;
}

const { hedge } = GridHedgeFuturesHedgeType;
const { open, close, adjust_params, invest_out, update_leverage, sell_to_usdt } = AdjustParamsType;
const SUCCESS = 'success';

function subTitleOf(record: WireAdjustRecord, { order, symbol, $st }: RecordContext): string {
  const { type, status, base_amount, invest_amount, invest_out_target, quote_investment, kept_margin } = record;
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
  if (isSet(kept_margin)) {
    return $st('hedge_grid_kept_margin', { amount: amountText(kept_margin, symbol.quoteDisplay) });
  }
  const grid = gridOf(order);
  if (type !== sell_to_usdt || !grid || !hasUnsold(grid)) return '';
  const coins = amountText(grid.unlock_quote_amount, symbol.quoteDisplay);
  return $st('strategy_copy_close_order_back_des_1', { coins });
}

/** Titles and rows for both halves of a hedge grid, where the record is about both. */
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
    invest: movedMoney(record, context),
    subTitle: subTitleOf(record, context),
    subExtra: record.type === sell_to_usdt && !!grid && hasUnsold(grid),
    paramsTitle: '',
    paramsExtraTitle: '',
    paramsDisplay: recordRows(record, context),
    ...sidesOf(record, context),
  };
}
