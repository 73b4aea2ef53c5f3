import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

const lazyScreen = lazyScreenWith('bots', 'signIn');

export const BotTab = lazyScreen(() => import('./screens/BotTabPage'));

export const screens = {
  [MainRouterName.HistoryOrder]: lazyScreen(() => import('./screens/HistoryOrderPage')),
};
