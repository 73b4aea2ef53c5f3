/*
 * Puts the sharing screens behind dynamic imports, wrapped by one shared `lazyScreen`.
 */
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('sharing');

export const SharePage = lazyScreen(() => import('./SharePage'));

export const screens = { Share: lazyScreen(() => import('./screens/ShareScreen')) };
