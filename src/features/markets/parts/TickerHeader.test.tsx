/*
 * Checks the badge beside the price title for both price types. The header is rendered inside a
 * context made for the case, because the default one always gives fiat prices.
 */
import { screen } from '@testing-library/react-native';
import { MarketPriceType, SortMethod, SymbolSortKey } from '@/core/market/marketVocabulary';
import { openPage } from '@/ui/testing';
import { marketContext } from '../marketContext';
import { marketIds } from '../testIds';
import { TickerHeader } from './TickerHeader';

const sort = { key: SymbolSortKey.vol, method: SortMethod.desc };

// The heading is the title followed by the badge. Fiat prices show the currency even on the USDT
// page. PICKS and NEW_LISTING mix quote coins, so the title stands alone there.
it.each([
  ['in the display currency', MarketPriceType.fiat, 'USDT', 'PriceUSD'],
  ['in the quote coin', MarketPriceType.pair, 'USDT', 'PriceUSDT'],
  ['in several coins', MarketPriceType.pair, 'PICKS', 'Price'],
  ['in several coins', MarketPriceType.pair, 'NEW_LISTING', 'Price'],
])('heads prices %s with what they are in', (_, priceType, page, heading) => {
  openPage(() => (
    <marketContext.Provider value={{ priceType, sort, setSort: () => {} }}>
      <TickerHeader page={page} />
    </marketContext.Provider>
  ));
  expect(screen.getByTestId(marketIds.sort(SymbolSortKey.price))).toHaveTextContent(heading);
});
