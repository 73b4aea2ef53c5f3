import { lazyScreenWith } from '@/ui/lazyScreen';
import { PageShape } from '@/ui/loading/PageShape';

const lazyScreen = lazyScreenWith('home', 'search', 'funds', 'identity', 'copyBots');

export const HomeTab = lazyScreen(() => import('./screens/HomePageV2'), PageShape);
