import { lazyScreenWith } from '@/ui/lazyScreen';
import './detail/routes';

const lazyScreen = lazyScreenWith('bots', 'botDetail', 'botLife', 'orderForms');

export const screens = {
  gridProDetail: lazyScreen(() => import('./detail/GridProDetailScreen')),
};
