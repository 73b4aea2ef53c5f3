import { screen } from '@testing-library/react-native';
import { TestServer } from '@/lib/common/testing';
import { openPage } from '@/ui/testing';
import { supportIds } from '../testIds';
import TradingFeePage from './TradingFeePage';

test('the price list names only what the exchange has told', async () => {
  const spot = { taker: '0.10%', maker: '0.05%' };
  const fees = { fees: { spot }, feesV2: { spot } };
  new TestServer(({ url = '' }) => (url.includes('swap') ? 'lost' : { body: fees }));
  openPage(TradingFeePage, {}, { globalConfig: fees });
  expect(await screen.findAllByTestId(supportIds.fee)).toHaveLength(3);
  expect(screen.queryByText(/when you buy, sell or convert/)).toBeNull();
});
