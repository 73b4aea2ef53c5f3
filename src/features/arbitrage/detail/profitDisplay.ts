import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';

/** Ways to show the funding fees of a bot. */
export const ProfitDisplayType = {
  /** Shows each funding fee as a part of the investment. */
  enumProfit: 0,
  /** Shows each funding fee annualized. */
  enumAnnualized: 1,
} as const;
export type ProfitDisplayType = (typeof ProfitDisplayType)[keyof typeof ProfitDisplayType];

const ANNUALIZED = 'annualized';

const display = storedChoice<ProfitDisplayType>({
  key: LocalStorageKey.FUTURE_SPOT_PROFIT_DISPLAY,
  read: (stored) =>
    (stored ?? ANNUALIZED) === ANNUALIZED ? ProfitDisplayType.enumAnnualized : ProfitDisplayType.enumProfit,
  write: (type) => (type === ProfitDisplayType.enumAnnualized ? ANNUALIZED : 'profit'),
});

/** Stores how funding fees are shown. The choice holds for all bots. */
export const chooseProfitDisplay = display.choose;
export const useProfitDisplay = (): ProfitDisplayType => display.useChoice() ?? ProfitDisplayType.enumAnnualized;
