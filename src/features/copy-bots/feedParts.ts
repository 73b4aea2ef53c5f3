import type { ComponentType } from 'react';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';

type Part = ComponentType<{ bot: WireCopyBot }>;

export interface FeedParts {
  /** Comments on a bot. They fill their tab and scroll by themselves. */
  Comments: Part;
  /** Line on a bot's card that tells what other users have done with the bot lately. */
  Recent?: Part;
  /** Section on a bot's page that tells what its owner has done with it lately. */
  Latest?: Part;
  /** Menu at the right of the page's title. */
  Menu?: Part;
}

let parts: Partial<FeedParts> = {};

/** Sets the parts of a bot's page that belong to the feed, such as its comments. The app calls this at its start. */
export const setFeedParts = (named: FeedParts): void => {
  parts = named;
};

export const feedParts = (): Partial<FeedParts> => parts;
