import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

const lazyScreen = lazyScreenWith('markets');

export const MarketTab = lazyScreen(() => import('./screens/MarketTabPage'));
