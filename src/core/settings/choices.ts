import { MarketPriceType } from '../market/marketVocabulary';
import type { MainTabRouterName } from '../navigation/routes';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { storedTab } from '../storage/LocalStorageManager';
import { storedChoice } from '../storage/storedChoice';

// This file holds the user's choices in the settings that the app doesn't need at its start.

/** Whether markets show their prices in the display currency first, or in the quote coin of the pair. */
export const marketPriceType = storedChoice<MarketPriceType>({
  key: LocalStorageKey.KEY_MARKET_PRICE_TYPE,
  read: (stored) => (stored === MarketPriceType.pair ? MarketPriceType.pair : MarketPriceType.fiat),
  write: String,
});

/** The tab that the app opens on. */
export const defaultTab = storedChoice<MainTabRouterName>({
  key: LocalStorageKey.KEY_APP_DEFAULT_TAB,
  read: storedTab,
  write: String,
});

/** Whether the phone vibrates lightly at a touch. */
export const hapticFeedback = storedChoice<boolean>({
  key: LocalStorageKey.KEY_APP_HAPTIC_FEEDBACK_OPEN,
  read: (stored) => stored !== 'false',
  write: String,
});
