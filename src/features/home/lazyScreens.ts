import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('home', 'search', 'funds', 'verification');

export const HomeTab = lazyScreen(() => import('./screens/HomePageV2'));
