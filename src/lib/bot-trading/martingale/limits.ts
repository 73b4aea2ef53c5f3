import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';

// Steps, profits and trailing percentages are fractions here; users type percentages.
export const MartingalePriceScalePercentageMin = 0.001;
/** Smallest price step that a form for tracking bots accepts. */
export const MartingalePriceScalePercentageMin_SmartTradeMode = 0.002;
export const MartingalePriceScalePercentageMax = 0.15;
export const MartingalePriceScaleTrailingPercentageMin = 0.001;
export const MartingaleTakeProfitRatioMin = 0.002;
export const MartingaleTakeProfitTrailingPercentageMin = 0.001;

/** Factor between the sizes of two buys where none is given. */
export const MartingaleVolumeScaleDefault = '2.0';
export const MartingaleMaxSupportCoin = 30;
/** Quote coin of a bot with several coins. */
export const MTG_QUOTE = 'USDT';

const percentText = (fraction: number): string => `${SafeDecimal.mul(fraction, 100)}%`;

export const PriceScalePercentageMinDisplay = percentText(MartingalePriceScalePercentageMin);
export const PriceScalePercentageMinDisplay_SmartTradeMode = percentText(
  MartingalePriceScalePercentageMin_SmartTradeMode,
);
export const PriceScalePercentageMaxDisplay = percentText(MartingalePriceScalePercentageMax);
export const PriceScaleTrailingPercentageMin = percentText(MartingalePriceScaleTrailingPercentageMin);
export const TakeProfitTrailingPercentageMin = percentText(MartingaleTakeProfitTrailingPercentageMin);
export const MartingaleMinTakeProfitRate = percentText(MartingaleTakeProfitRatioMin);

export interface SafetyOrderRange {
  minSafetyOrder: number;
  maxSafeOrder: number;
}

export interface VolumeScaleConfig extends SafetyOrderRange {
  volumeScale: number;
}

/** Highest number of safety orders for each volume scale: the faster orders grow, the fewer there may be. */
const MOST_SAFETY_ORDERS: readonly (readonly [volumeScale: number, most: number])[] = [
  [1, 50],
  [1.1, 25],
  [1.2, 16],
  [1.3, 15],
  [1.4, 15],
  [1.5, 15],
  [1.6, 15],
  [1.7, 12],
  [1.8, 12],
  [1.9, 12],
  [2, 12],
];

export const getVolumeScaleConfig = (): VolumeScaleConfig[] =>
  MOST_SAFETY_ORDERS.map(([volumeScale, maxSafeOrder]) => ({ volumeScale, minSafetyOrder: 1, maxSafeOrder }));

export function getMaxSafetyOrdersByVolumeScale(volumeScale: DecimalInput): SafetyOrderRange {
  const scale = new SafeDecimal(volumeScale);
  const [, most = 5] = MOST_SAFETY_ORDERS.find(([known]) => scale.eq(known)) ?? [];
  return { minSafetyOrder: 1, maxSafeOrder: most };
}
