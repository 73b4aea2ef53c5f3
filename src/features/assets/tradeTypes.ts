/*
 * Holds the look of each use of money in the wallet and looks it up by type. The table is fixed
 * data, and its keys define TradeType, so an entry added there widens the type by itself. Callers
 * with a plain string go through getTradeTypeIconAndColor, which checks the key before it reads
 * the table.
 */
import type { Theme } from '@/core/theme/createThemeData';
import type { MessageKey } from '@/locales/en';
import type { IconName } from '@/ui/icons/Icon';

interface TradeTypeConfig {
  /**
   * Key of a message, not the text itself: whoever shows it has to translate it.
   */
  name: MessageKey;
  icon: IconName;
  lightColor: string;
  darkColor: string;
}

const config = (name: MessageKey, icon: IconName, lightColor: string, darkColor: string): TradeTypeConfig => ({
  name,
  icon,
  lightColor,
  darkColor,
});

/**
 * Name, icon and colours for each use of the user's money in the wallet: accounts, types of bots and products, and free
 * coins.
 */
export const TradeTypeConfigs = {
  finance: config('fund_overview', 'percent', '#F7BD4A', '#DF9A15'),
  trade: config('spot_overview', 'candles', '#4AD5F2', '#05A1C3'),
  arbitrage: config('arbitrage_sheet_title', 'swap', '#53C3E7', '#26A5CD'),
  deposit: config('place_lending', 'bank', '#7CD704', '#68B700'),
  aip: config('enhanced_aip_order', 'recurring', '#64E329', '#43B00F'),
  grid: config('grid_trading_v3', 'grid', '#FFBF3C', '#E09700'),
  ig: config('order_ig', 'infinity', '#FF7E7E', '#EE6A6A'),
  trailing_stop: config('bot_line_trailing_stop', 'trendDown', '#FF9144', '#F67138'),
  twap: config('twap_order_combine', 'clock', '#FF9144', '#F67138'),
  grid_leverage: config('bot_house_card_lever', 'trendUp', '#D5D900', '#ACB500'),
  grid_loan: config('bot_house_card_lending', 'layers', '#3EDF81', '#14BD5A'),
  grid_short: config('bot_house_card_rg', 'swapVertical', '#58A9FF', '#3189E8'),
  grid_leverage_short: config('bot_house_card_lever_short', 'trendDown', '#FB7492', '#DB5899'),
  smart_trade: config('bot_line_smart_trade', 'bulb', '#E565E8', '#C82ECA'),
  smart_rebalance: config('trading_smart_rebalance', 'pieChart', '#FFA53E', '#DB7C28'),
  martingale: config('martingale_bot', 'steps', '#FF783E', '#F05837'),
  free: config('coin_account_assets', 'coins', '#88A4FF', '#6484F0'),
  dual: config('place_dual', 'trendUp', '#FFBF3B', '#DF9A15'),
} as const;
export type TradeType = keyof typeof TradeTypeConfigs;

/** Icon and colour of a type in the wallet. Undefined for a type that only a newer service knows. */
export function getTradeTypeIconAndColor(
  type: string,
  { isLight }: Pick<Theme, 'isLight'>,
): { icon: IconName; color: string } | undefined {
  // Looks at the table's own keys only. With the "in" operator, a type such as "constructor" would
  // be found on the prototype and yield an entry without icon or colour.
  if (!Object.hasOwn(TradeTypeConfigs, type)) return undefined;
  // The cast holds because the check above has returned for every string that isn't a key.
  const { icon, lightColor, darkColor } = TradeTypeConfigs[type as TradeType];
  // For "grid" this gives '#FFBF3C' in a light theme and '#E09700' in a dark one.
  return { icon, color: isLight ? lightColor : darkColor };
}
