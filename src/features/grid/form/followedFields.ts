import { firstAmount } from '@/features/bots';
import type { FollowOrder } from '@/features/trading';
import { NO_AMOUNT } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { getInnerOrder } from '@/lib/trade/orderModel/innerOrder';
import { GRID_TYPE, OrderFollowType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { EMPTY_GRID, type GridFields } from './useGridParams';

/** A figure as the user would type it; empty if there is none. */
export const written = (figure: number | undefined) => (figure ? new SafeDecimal(figure).toString() : '');

/**
 * First values of a form for a grid with the settings of another one. The user enters the investment; only a grid that
 * moves here with its owner's account keeps its own.
 */
export function followedFields({ order, copyType }: FollowOrder = {}): GridFields {
  const { gridV4, gridV3, gridPro, gridShort } = ExchangeOrderType;
  switch (order?.orderType) {
    case gridV4:
    case gridV3:
    case gridPro:
    case gridShort: {
      const grid = getInnerOrder(order);
      const other = order.orderType === gridShort ? grid.initQuoteAmount : grid.initBaseAmount;
      const isMoving = copyType === OrderFollowType.migrate_reopen;
      return {
        ...EMPTY_GRID,
        // For a grid that takes both coins, the field holds the amount of one order.
        amount: other
          ? { ...NO_AMOUNT, text: isMoving ? written(grid.amount) : '' }
          : firstAmount(copyType, grid.totalInvest),
        top: written(grid.high),
        bottom: written(grid.low),
        count: written(grid.number),
        advanced: {
          ...EMPTY_GRID.advanced,
          gridType: grid.gridType === GRID_TYPE.geometric ? GRID_TYPE.geometric : GRID_TYPE.arithmetic,
          stopLostPrice: written(grid.stop),
          takeProfitPrice: written(grid.trailing),
          // A trigger price is only taken over while the other grid waits for it. One that was reached says nothing
          // about a new grid.
          triggerPrice: grid.isConditionAndNotTriggered ? written(grid.condition) : '',
          // The record of a shared grid may lack the amounts with which the grid began.
          useAllCoins: !!other,
          ...('lossStopDelay' in grid && {
            stopLostDelay: written(grid.lossStopDelay),
            takeProfitDelay: written(grid.profitStopDelay),
          }),
        },
      };
    }
    default:
      return EMPTY_GRID;
  }
}
