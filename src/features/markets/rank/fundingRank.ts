import type { ComponentType } from 'react';
import { navigate } from '@/core/navigation/navigate';

type Page = ComponentType<{ isActive: boolean }>;

let page: Page | undefined;

/** The last ranking belongs to the bots that earn by it: the app names its page as it starts. */
export const setFundingRank = (named: Page): void => {
  page = named;
};

export const fundingRank = (): Page | undefined => page;

/** Where the ranking of funding rates stands among the others. */
const PLACE = 3;

export const gotoArbitrageRank = (): void => navigate('main.MARKET.rank', { pageKey: PLACE });
