/*
 * Shows the new listings and clears the dot of their page while it has focus. The same focus flag
 * makes the list active; the dot of the MARKET tab is not touched here.
 */
import { TickerPageName } from '@/core/market/marketVocabulary';
import { usePageFocused } from '@/core/PageFocusManager';
import { useMarketsNewListing, useReadOnFocus } from '../newListings';
import { TickerPage } from './TickerPage';

/** List of markets that were opened lately. */
export function NewListingPage() {
  const isFocused = usePageFocused();
  const { marketNewListingTopTabNewDot, setMarketNewListingTopTabNewDotRead } = useMarketsNewListing();
  useReadOnFocus(isFocused, marketNewListingTopTabNewDot, setMarketNewListingTopTabNewDotRead);
  return <TickerPage page={TickerPageName.NEW_LISTING} isActive={isFocused} />;
}
