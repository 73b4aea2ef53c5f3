import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

/** Pages of the feed. "bots" has the texts for times, "settings" those that ask a user for a name. */
const lazyScreen = lazyScreenWith('feed', 'bots', 'settings');

export const screens = {
  /** Page of a post. "copyBots" has the texts for the bot that the post is about. */
  [MainRouterName.CopyPostDetailPage]: lazyScreenWith(
    'feed',
    'bots',
    'settings',
    'copyBots',
  )(() => import('./screens/CopyPostDetailPage')),
  [MainRouterName.CopyPostPublishPage]: lazyScreen(() => import('./screens/CopyPostPublishPage')),
  [MainRouterName.CopyPostUnPublishListPage]: lazyScreen(() => import('./screens/CopyPostUnPublishListPage')),
  BotFeedListPage: lazyScreen(() => import('./screens/BotFeedListPage')),
};

/** Shown while a small part of a page loads. */
const Nothing = () => null;

/** Parts that the feed adds to the page of a bot that can be copied. */
export const botParts = {
  Comments: lazyScreen(() => import('./bot/BotDiscussion')),
  Recent: lazyScreen(() => import('./bot/RecentDeeds'), Nothing),
  Latest: lazyScreen(() => import('./bot/LatestDeeds'), Nothing),
  Menu: lazyScreen(() => import('./moderation/BotMenu'), Nothing),
};
