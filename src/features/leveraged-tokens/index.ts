import { loadTexts } from '@/core/i18n/texts';
import { lazyScreenWith } from '@/ui/lazyScreen';
import type { LeveragedBuy } from './checkLeveragedOrder';
import './routes';

const lazyPart = lazyScreenWith('leveragedTokens', 'charts');
const Nothing = () => null;

/** The content of a sheet: how far a token follows its coin now, and what is in its basket. */
export const LeverageInfoView = lazyPart(() => import('./parts/LeverageInfoView'));

/** For the page of a leveraged token: that it is going to be merged, or was. */
export const MergeNotice = lazyPart(() => import('./parts/MergeNotice'), Nothing);

/** For forms that buy a leveraged token: how much one order may spend. */
export const QuotaRow = lazyScreenWith('manualTrade')(() => import('./parts/QuotaRow'), Nothing);

/** What people must know before they trade a leveraged token. Whoever is answered false has been told why. */
export async function checkLeveragedOrder(order: LeveragedBuy): Promise<boolean> {
  const [check] = await Promise.all([import('./checkLeveragedOrder'), loadTexts('leveragedTokens')]);
  return check.checkLeveragedOrder(order);
}
