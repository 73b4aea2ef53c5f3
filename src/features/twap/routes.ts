/*
 * Adds the detail page's parameters to the shared route types.
 */
import type { TwapOrder } from './twapOrder';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    twapOrderDetail: { exchangeOrder: TwapOrder };
  }
}
