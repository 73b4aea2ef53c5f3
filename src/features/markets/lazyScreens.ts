import { lazyScreen } from '@/ui/lazyScreen';
import './routes';

export const MarketTab = lazyScreen(() => import('./screens/MarketTabPage'));
