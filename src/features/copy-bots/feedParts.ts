import type { ComponentType } from 'react';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';

type Part = ComponentType<{ bot: WireCopyBot }>;

export interface FeedParts {
  /** Fills the tab for comments, which scrolls by itself. */
  Comments: Part;
  /** A line of a card: what people have done with the bot lately. */
  Recent?: Part;
  /** Among what people judge a bot by: what its maker has done with it lately. */
  Latest?: Part;
  /** At the right of the page's title. */
  Menu?: Part;
}

let parts: Partial<FeedParts> = {};

/** What people write about a bot belongs to the feed: the app names its parts of the page as it starts. */
export const setFeedParts = (named: FeedParts): void => {
  parts = named;
};

export const feedParts = (): Partial<FeedParts> => parts;
