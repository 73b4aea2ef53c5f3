import type { ExchangeOrder, OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

/** The grids that trade coins of the user's own. */
export type SpotGrid = OrderOf<'gridV4'>;

export const isSpotGrid = (order: ExchangeOrder | undefined): order is SpotGrid =>
  order?.orderType === ExchangeOrderType.gridV4;
