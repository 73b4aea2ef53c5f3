import { lazyScreen } from '@/ui/lazyScreen';
import './routes';

export { useMarketsNewListing, useMarketsNewListingInitial } from './newListings';

export const MarketTab = lazyScreen(() => import('./screens/MarketTabPage'));
