import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

/** Times are written as those of bots are; whoever has no name is asked for one. */
const lazyScreen = lazyScreenWith('feed', 'bots', 'settings');

export const screens = {
  /** With what sums up the bot that a post is about. */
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

/** Small parts of a page come by themselves. */
const Nothing = () => null;

/** What the feed adds to the page of a bot that people can copy. */
export const botParts = {
  Comments: lazyScreen(() => import('./bot/BotDiscussion')),
  Recent: lazyScreen(() => import('./bot/RecentDeeds'), Nothing),
  Latest: lazyScreen(() => import('./bot/LatestDeeds'), Nothing),
  Menu: lazyScreen(() => import('./moderation/BotMenu'), Nothing),
};
