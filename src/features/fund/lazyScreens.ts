import { lazyScreenWith } from '@/ui/lazyScreen';

/** Page of a coin, with the texts of the forms that move coins into the fund and out of it. */
const lazyDetail = lazyScreenWith('fund', 'bots', 'botDetail', 'botLife', 'orderForms', 'trading', 'identity');

export const screens = {
  FMListPage: lazyScreenWith('fund')(() => import('./screens/FMListPage')),
  FMDetailPage: lazyDetail(() => import('./screens/FMDetailPage')),
};
