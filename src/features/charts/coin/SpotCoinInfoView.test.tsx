/*
 * Renders the coin sheet against a test server whose answer has a name and a circulation but no
 * rank or price.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { testSymbol } from '@/core/market/testMarkets';
import { TestServer } from '@/lib/common/testing';
import { openPage } from '@/ui/testing';
import { chartIds } from '../testIds';
import { SpotCoinInfoView } from './SpotCoinInfoView';

test('a figure that the service lacks leaves the others in place', async () => {
  const server = new TestServer(() => ({ body: { code: 0, data: { name: 'Bitcoin', circulate: 2_000_000 } } }));
  openPage(() => <SpotCoinInfoView symbol={testSymbol('BTC/USD')} onClose={() => {}} />);
  const figures = () => screen.getByTestId(chartIds.marketCap);
  // Read in row order: the name, a dash for the rank, the circulation in BTC, and a dash for the
  // value, which can't be worked out without a price.
  await waitFor(() => expect(figures()).toHaveTextContent(/Bitcoin.*--.*BTC.*--/));
  expect(server.requests.filter(({ url }) => url?.includes('market_cap'))).toHaveLength(1);
});
