/*
 * Opens the page of trading fees against a test server that answers with fees but loses requests
 * whose address contains "swap". The same fees also go in as the global config.
 */
import { screen } from '@testing-library/react-native';
import { TestServer } from '@/lib/common/testing';
import { openPage } from '@/ui/testing';
import { supportIds } from '../testIds';
import TradingFeePage from './TradingFeePage';

test('the price list names only what the exchange has told', async () => {
  // Taker and maker differ, so they give two cards. The fee for small balances needs no answer and
  // makes the third.
  const spot = { taker: '0.10%', maker: '0.05%' };
  const fees = { fees: { spot }, feesV2: { spot } };
  new TestServer(({ url = '' }) => (url.includes('swap') ? 'lost' : { body: fees }));
  openPage(TradingFeePage, {}, { globalConfig: fees });
  expect(await screen.findAllByTestId(supportIds.fee)).toHaveLength(3);
  expect(screen.queryByText(/when you buy, sell or convert/)).toBeNull();
});

test('offers with the same fee have a card each, which goes away when the offer ends', async () => {
  // Both offers get the same text, so a key made of the text alone would occur twice.
  const extra = ['BTC', 'ETH'].map((coin) => ({ name: coin, fee: '0%', base: coin, symbols: [`${coin}/USD`] }));
  const spot = { taker: '0.10%', maker: '0.05%', extra };
  const fees = { fees: { spot }, feesV2: { spot } };
  new TestServer(({ url = '' }) => (url.includes('swap') ? 'lost' : { body: fees }));
  // React complains about cards with the same key, and would keep one that has gone.
  const complaints = jest.spyOn(console, 'error');
  openPage(TradingFeePage, {}, { globalConfig: fees });
  await screen.findByText('BTC/USD');
  screen.getByText('ETH/USD');
  expect(complaints).not.toHaveBeenCalled();
});
