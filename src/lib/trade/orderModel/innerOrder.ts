import { ExchangeOrderType } from '../wireOrderTypes';
import { BOT_KINDS, type BotType, type ExchangeOrder, type InnerRecord, isBotType } from './ExchangeOrder';
import { isSpotOrderType, type SpotOrder, type SpotOrderFigures } from './spotOrders';

type Certificate = typeof ExchangeOrderType.bitfinex_certificate;

export type InnerOrderOf<O extends ExchangeOrder> = O extends SpotOrder
  ? SpotOrderFigures
  : O extends { orderType: infer T extends BotType }
    ? T extends Certificate
      ? undefined
      : InnerRecord<T>
    : undefined;

/** Name of the field that holds the figures of an order's type. A lending certificate counts as having none. */
export function innerFieldOf(orderType: string): string | undefined {
  if (isSpotOrderType(orderType)) return 'exchangeCustomOrder';
  if (orderType === ExchangeOrderType.bitfinex_certificate || !isBotType(orderType)) return undefined;
  return BOT_KINDS[orderType].field;
}

/** Figures that only orders of this type have. */
export function getInnerOrder<O extends ExchangeOrder>(order: O): InnerOrderOf<O> {
  const field = innerFieldOf(order.orderType);
  return (field && (order as Record<string, unknown>)[field]) as InnerOrderOf<O>;
}

const PROPERTY_OWNERS: Partial<Record<ExchangeOrderType, string>> = {
  [ExchangeOrderType.limit]: 'custom order',
  [ExchangeOrderType.market]: 'custom order',
  [ExchangeOrderType.stopLimit]: 'stop-limit order',
  [ExchangeOrderType.grid]: 'grid order',
  [ExchangeOrderType.gridClassic]: 'grid classic order',
  [ExchangeOrderType.gridPro]: 'grid pro order',
};

/**
 * A property of an order or of its type's figures. For the types in `PROPERTY_OWNERS` a missing property is a mistake,
 * and throws.
 */
export function achievePropertyExchangeOrder(order: ExchangeOrder, property: string): unknown {
  if (property in order) return (order as Record<string, unknown> & ExchangeOrder)[property];
  const owner = PROPERTY_OWNERS[order.orderType];
  if (!owner) return undefined;
  const inner: object = getInnerOrder(order) ?? {};
  if (property in inner) return (inner as Record<string, unknown>)[property];
  throw new Error(`${owner} has no ${property} property`);
}
