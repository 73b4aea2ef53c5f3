/*
 * Chooses the title key of a change record from the kind of order, the type of the change and, for
 * hedge grids, the half it concerns. The special tables are partial and are looked up first; what
 * they lack falls back to the general one.
 */
import type { MessageKey } from '@/locales/en';
import type { OrderOf } from '../../../trade/orderModel/ExchangeOrder';
import type { AdjustParamsType, GridHedgeFuturesHedgeType, WireAdjustRecord } from '../../../trade/wireFuturesGrid';
import { ExchangeOrderType } from '../../../trade/wireOrderTypes';

export type GridOrder = OrderOf<'gridV4Futures' | 'gridV4FuturesHedgeGrid'>;

/**
 * The full Record type makes the compiler demand a title for each new type of change.
 */
const TITLES: Readonly<Record<AdjustParamsType, MessageKey>> = {
  invest_in: 'grid_position_add_position',
  invest_out: 'grid_futures_reduce_position',
  adjust_params: 'grid_futures_adjust_price_range_result_title',
  open: 'grid_position_open',
  close: 'grid_position_close_position_title',
  pause: 'grid_position_pause_title',
  resume: 'grid_position_resume_title',
  sell_to_usdt: 'grid_position_sell_to_usdt_title',
  share_ratio: 'grid_position_share_ratio_title',
  update_leverage: 'grid_futures_leverage_info_title',
  bonus_back: 'grid_futures_bot_bonus_order_settlement',
  bonus_fee: 'grid_futures_bot_bonus_management_fee',
  open_buy_quote: 'grid_futures_open_position_agent_title',
};

const LOCKED_TITLES: Partial<Record<AdjustParamsType, MessageKey>> = {
  open: 'grid_futures_locked_open_order',
  invest_in: 'grid_position_locked_add_position',
};

const HEDGE_TITLES: Partial<Record<AdjustParamsType, Readonly<Record<GridHedgeFuturesHedgeType, MessageKey>>>> = {
  open: {
    hedge: 'hedge_grid_long_short_open_title',
    long: 'hedge_grid_postion_record_open_long_title',
    short: 'hedge_grid_postion_record_open_short_title',
  },
  close: {
    hedge: 'hedge_grid_long_short_close_title',
    long: 'hedge_grid_postion_record_close_long_title',
    short: 'hedge_grid_postion_record_close_short_title',
  },
};

/** A futures grid's own figures; nothing for a hedge grid. */
export const gridOf = (order: GridOrder) =>
  order.orderType === ExchangeOrderType.gridV4Futures ? order.exchangeGridV4FuturesOrder : undefined;

/**
 * The default covers only a missing hedge_type, which is then read as the short half. The result
 * is undefined for a type that no table knows.
 */
export function titleOf({ type, hedge_type = 'short' }: WireAdjustRecord, order: GridOrder): MessageKey | undefined {
  const grid = gridOf(order);
  // A hedge grid's 'pause' has no entry in HEDGE_TITLES, so it gets the title from TITLES.
  if (!grid) return HEDGE_TITLES[type]?.[hedge_type] ?? TITLES[type];
  return (grid.locked_order && LOCKED_TITLES[type]) || TITLES[type];
}

export type FuturesGridData = NonNullable<ReturnType<typeof gridOf>>;
