import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';

/** How the funding fees of a bot are told. */
export const ProfitDisplayType = {
  /** What share of the investment each of them was. */
  enumProfit: 0,
  /** What each would make in a year. */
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

/** The choice holds for all bots, and outlives the run. */
export const chooseProfitDisplay = display.choose;
export const useProfitDisplay = (): ProfitDisplayType => display.useChoice() ?? ProfitDisplayType.enumAnnualized;
