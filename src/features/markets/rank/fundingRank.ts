import type { ComponentType } from 'react';
import { navigate } from '@/core/navigation/navigate';

type Page = ComponentType<{ isActive: boolean }>;

let page: Page | undefined;

/**
 * Sets the page of the last ranking, that of funding rates. It belongs to another feature, so the app calls this at its
 * start.
 */
export const setFundingRank = (named: Page): void => {
  page = named;
};

export const fundingRank = (): Page | undefined => page;

/** Place of the ranking of funding rates among the others. */
const PLACE = 3;

export const gotoArbitrageRank = (): void => navigate('main.MARKET.rank', { pageKey: PLACE });
