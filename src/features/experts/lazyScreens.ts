import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

/** Pages about experts, with the texts of bots and copies. The texts of "settings" ask users without a name for one. */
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
