import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

/** With the forms that move coins. */
const lazyDetail = lazyScreenWith('fund', 'bots', 'botDetail', 'botLife', 'orderForms', 'trading', 'identity');

export const screens = {
  FMListPage: lazyScreenWith('fund')(() => import('./screens/FMListPage')),
  FMDetailPage: lazyDetail(() => import('./screens/FMDetailPage')),
};
