/*
 * Wraps the detail page for loading on demand and pulls in its route types.
 */
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

const lazyDetail = lazyScreenWith('bots', 'botDetail', 'botLife', 'orderForms', 'twapLife', 'twapRules');

export const screens = { twapOrderDetail: lazyDetail(() => import('./detail/TWAPOrderDetailPage')) };
