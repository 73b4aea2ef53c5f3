import { createContext, useContext } from 'react';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';

const ListedBots = createContext<readonly BotOrder[]>([]);

/** Gives each card in a list of running bots all the others, also those that a filter hides. */
export const ListedBotsProvider = ListedBots.Provider;

/** All running bots, for a card in a list of them; none elsewhere. */
export const useListedBots = (): readonly BotOrder[] => useContext(ListedBots);
