import { type MartingaleDIYRow, STANDARD_ROWS, TRACKING_ROWS } from '@/lib/bot-trading/martingale/customScale';
import { NO_AMOUNT } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { MartingalePriceScaleType, MartingaleSubType } from '@/lib/trade/wireBotSettings';
import type { MartingaleFields } from './useMartingaleParams';

/**
 * `MartingaleDefaultSafetyOrders` is the usual number of safety orders. `MartingaleDefaultVolumeScale` says how many
 * times each is as large as the one before.
 */
export const MartingaleDefaultSafetyOrders = '8';
export const MartingaleDefaultVolumeScale = '1.5';

/** Fields of a martingale whose orders all have the same step. */
export interface EvenFields extends MartingaleFields {
  priceScaleParams: string;
}

/** Fields of a martingale whose orders are laid out one by one. */
export interface LadderFields extends MartingaleFields {
  priceScaleParams: readonly MartingaleDIYRow[];
}

const isTracking = (subType: MartingaleSubType) => subType === MartingaleSubType.smart_trade;

const common = (subType: MartingaleSubType) => ({
  sub_order_type: subType,
  takeProfitRatio: '1',
  take_profit_trailing_percentage: isTracking(subType) ? '0.2' : undefined,
  amount: NO_AMOUNT,
});

export const evenFields = (subType: MartingaleSubType): EvenFields => ({
  ...common(subType),
  priceScaleType: MartingalePriceScaleType.percentage,
  priceScaleParams: '1',
  price_scale_trailing_percentage: isTracking(subType) ? '0.2' : undefined,
  safetyOrders: MartingaleDefaultSafetyOrders,
  volume_scale: MartingaleDefaultVolumeScale,
});

export const ladderFields = (subType: MartingaleSubType): LadderFields => ({
  ...common(subType),
  priceScaleType: MartingalePriceScaleType.custom,
  priceScaleParams: isTracking(subType) ? TRACKING_ROWS : STANDARD_ROWS,
});
