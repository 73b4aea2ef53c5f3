import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

/**
 * Pages about experts, with the texts of bots and copies. "settings" is for users without a name, who are asked for
 * one.
 */
const lazyScreen = lazyScreenWith(
  'experts',
  'feed',
  'bots',
  'botCopies',
  'botDetail',
  'botLife',
  'orderForms',
  'search',
  'settings',
);

/** List of posts and signals, for pages of other features. */
export const ContentList = lazyScreen(() => import('./posts/ContentList'));

export const screens = {
  [MainRouterName.ContentPostPage]: lazyScreen(() => import('./screens/ContentPostPage')),
  [MainRouterName.ContentPostChooseBotList]: lazyScreen(() => import('./screens/ContentPostChooseBotList')),
  [MainRouterName.KolPage]: lazyScreen(() => import('./screens/KolPage')),
  [MainRouterName.IdeaDetailPage]: lazyScreen(() => import('./screens/IdeaDetailPage')),
};
