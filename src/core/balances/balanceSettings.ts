import { AssetBalancePeriod } from '@/lib/balances/AssetAPILib';
import { flag, recordOf } from '@/lib/common/readers';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { storedChoice } from '../storage/storedChoice';

const balanceDisplay = storedChoice<boolean>({
  key: LocalStorageKey.ACCOUNT_BALANCE_DISPLAY,
  read: (stored) => stored === null || stored === '1',
  write: (isShown) => (isShown ? '1' : '0'),
});

/** Whether pages may show what the user has. False until it is known: hidden amounts never show through. */
export const useShowsBalances = (): boolean => balanceDisplay.useChoice() ?? false;

/** For all pages. */
export const showBalances = balanceDisplay.choose;

/** The days that charts of the user's total cover; nothing until storage has told them. */
export const { useChoice: useHistoryPeriod, choose: chooseHistoryPeriod } = storedChoice<AssetBalancePeriod>({
  key: LocalStorageKey.KEY_ASSET_HISTORY_PERIOD,
  read: (stored) =>
    Object.values(AssetBalancePeriod).find((days) => days === Number(stored)) ?? AssetBalancePeriod.month,
  write: String,
});

/** How the list of the user's coins looks. */
export interface BalanceSettings {
  /** True HIDES coins that are worth little: phones hold it so. */
  showSmallBalance: boolean;
  /** What can be traded stands under each amount; else what is frozen. */
  showTradeAbleBalance: boolean;
  showBotPortfolio: boolean;
}

const DEFAULTS: BalanceSettings = { showSmallBalance: true, showTradeAbleBalance: true, showBotPortfolio: true };

const readSettings = recordOf({ showSmallBalance: flag, showTradeAbleBalance: flag, showBotPortfolio: flag });

function parse(stored: string | null): unknown {
  try {
    return JSON.parse(stored ?? '{}');
  } catch {
    return undefined;
  }
}

export const { useChoice: useBalanceSettings, choose: chooseBalanceSettings } = storedChoice<BalanceSettings>({
  key: LocalStorageKey.KEY_BALANCE_SETTINGS,
  read: (stored) => ({ ...DEFAULTS, ...readSettings(parse(stored)) }),
  write: JSON.stringify,
});
