import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

export const BuySellTab = lazyScreenWith('manualTrade', 'trading')(() => import('./screens/BuySellTabPage'));
