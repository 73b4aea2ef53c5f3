import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

/** Bots are named and copied as elsewhere; who has no name is asked for one. */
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

/** For pages that show what experts write. */
export const ContentList = lazyScreen(() => import('./posts/ContentList'));

export const screens = {
  [MainRouterName.ContentPostPage]: lazyScreen(() => import('./screens/ContentPostPage')),
  [MainRouterName.ContentPostChooseBotList]: lazyScreen(() => import('./screens/ContentPostChooseBotList')),
  [MainRouterName.KolPage]: lazyScreen(() => import('./screens/KolPage')),
  [MainRouterName.IdeaDetailPage]: lazyScreen(() => import('./screens/IdeaDetailPage')),
};
