/*
 * Passes the bot of a detail page down to its tabs without props.
 */
import { createContext, useContext } from 'react';
import type { ArbitrageBot } from '../arbitrageBot';

/** The page's bot, with its latest record. */
export const FutureSpotDetailPageContext = createContext<ArbitrageBot | undefined>(undefined);

export function useFutureSpotDetailPageContext(): ArbitrageBot {
  const bot = useContext(FutureSpotDetailPageContext);
  // Without a provider the default is undefined, so misplaced use fails here.
  if (!bot) throw new Error('Only for the tabs of an arbitrage bot');
  return bot;
}
