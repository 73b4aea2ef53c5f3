import { AssetBalancePeriod } from '@/lib/balances/AssetAPILib';
import { flag, recordOf } from '@/lib/common/readers';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { storedChoice } from '../storage/storedChoice';

const balanceDisplay = storedChoice<boolean>({
  key: LocalStorageKey.ACCOUNT_BALANCE_DISPLAY,
  read: (stored) => stored === null || stored === '1',
  write: (isShown) => (isShown ? '1' : '0'),
});

/**
 * Whether pages show the user's balances. False until the setting is known, so that hidden amounts never appear for a
 * moment.
 */
export const useShowsBalances = (): boolean => balanceDisplay.useChoice() ?? false;

/** Shows or hides the user's balances on all pages. */
export const showBalances = balanceDisplay.choose;

/** Number of days that charts of the user's total cover; nothing until storage has answered. */
export const { useChoice: useHistoryPeriod, choose: chooseHistoryPeriod } = storedChoice<AssetBalancePeriod>({
  key: LocalStorageKey.KEY_ASSET_HISTORY_PERIOD,
  read: (stored) =>
    Object.values(AssetBalancePeriod).find((days) => days === Number(stored)) ?? AssetBalancePeriod.month,
  write: String,
});

/** Settings for the list of the user's coins. */
export interface BalanceSettings {
  /** True HIDES coins of little worth: phones already store the value this way. */
  showSmallBalance: boolean;
  /** True shows the available amount below each balance, false the amount in use. */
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
