import { createContext, useContext } from 'react';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';

const ListedBots = createContext<readonly BotOrder[]>([]);

/** For lists of running bots: what each card may ask for about the others, also those that a filter hides. */
export const ListedBotsProvider = ListedBots.Provider;

/** All running bots where a card stands in a list of them; elsewhere none. */
export const useListedBots = (): readonly BotOrder[] => useContext(ListedBots);
