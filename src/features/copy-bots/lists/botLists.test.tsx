/*
 * Checks that opening a bot and listing bots agree on which grids have no page. The same five bots
 * go first straight to the opener and then, through a fake server, to the list hook.
 */
import { screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { navigate } from '@/core/navigation/navigate';
import { TestServer } from '@/lib/common/testing';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { openPage } from '@/ui/testing';
import { Text } from '@/ui/text/Text';
import { openCopyBot } from '../openCopyBot';
import { useCopyBots } from './botLists';

// Only navigation itself is replaced, so its calls can be read; the module's other exports stay
// real.
jest.mock('@/core/navigation/navigate', () => ({
  ...jest.requireActual('@/core/navigation/navigate'),
  navigate: jest.fn(),
}));

/**
 * Bots 1 and 4 are grids of the category without a page. Bot 3 has no category at all and must
 * still count as a grid with a page.
 */
const bots = [
  { qv_order_id: '1', qv_order_type: 'grid_v4', cate_type: 'eb' },
  { qv_order_id: '2', qv_order_type: 'grid_v4', cate_type: 'other' },
  { qv_order_id: '3', qv_order_type: 'grid_v4' },
  { qv_order_id: '4', qv_order_type: 'grid_v5', cate_type: 'eb' },
  { qv_order_id: '5', qv_order_type: 'enhanced_aip', cate_type: 'eb' },
] as WireCopyBot[];

function List() {
  // Asks for the first page once mounted, as the hook's users do.
  const { list, setParams } = useCopyBots();
  useEffect(() => setParams({}), [setParams]);
  return <Text>{list.map(({ qv_order_id }) => qv_order_id).join(' ')}</Text>;
}

test('grids without a page are neither listed nor opened', async () => {
  for (const bot of bots) openCopyBot(bot, 'test');
  expect(jest.mocked(navigate).mock.calls).toMatchObject(['2', '3', '5'].map((qvOrderId) => [{}, { qvOrderId }]));

  // Bot 5 could be opened above but is missing from the list, which leaves recurring buys out.
  const list = bots.map((data) => ({ type: 'trading_bot', data }));
  new TestServer(() => ({ body: { code: 0, data: { list } } }));
  openPage(List);
  expect(await screen.findByText('2 3')).toBeTruthy();
});
