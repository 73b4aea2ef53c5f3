/*
 * Covers the two presses in the performance section that lead elsewhere: the banner, which may
 * open a web page, and the maker, which opens a page in the app. The requests for the chart's
 * history are replaced by a stream that ends without a value, so the section renders without a
 * network.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { EMPTY } from 'rxjs';
import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { type CopyBot, copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { openURL } from '@/platform/openURL';
import { openPage, openStack } from '@/ui/testing';
import { copyIds } from '../testIds';
import { CopyBotPerformanceSection } from './CopyBotPerformanceSection';

// Replaced so that a press opens no browser and the calls can be compared.
jest.mock('@/platform/openURL', () => ({ openURL: jest.fn() }));

const PAGE = 'https://zorvik.example/news';

// The last column holds the expected calls of openURL. An empty list means that the banner is
// there but a press does nothing, while undefined means that there is no banner at all.
it.each([
  ['opens a web page', { page: PAGE, page_type: 'web' }, [[PAGE]]],
  ['opens nothing else', { page: 'CreateBot', page_type: 'app' }, []],
  ['stays away without a page', {}, undefined],
])('the banner of a bot %s', (_what, banner_uri, opened) => {
  // The mock is shared by the cases, so the call from the first one would otherwise still be
  // counted in the second.
  jest.mocked(openURL).mockReset();
  jest.spyOn(copyTradeReads, 'queryBotStatisticHistory').mockReturnValue(EMPTY);
  const banner_info = { banner_path: 'https://zorvik.example/news.png', banner_uri };
  const bot = { qv_order_id: '7', qv_order_type: 'grid_v4', invest_num: 0, banner_info } as unknown as CopyBot;
  openPage(() => <CopyBotPerformanceSection bot={bot} />);
  const banner = screen.queryByTestId(copyIds.banner);
  expect(banner !== null).toBe(opened !== undefined);
  if (banner) fireEvent.press(banner);
  expect(jest.mocked(openURL).mock.calls).toEqual(opened ?? []);
});

const ofAnn = { qv_order_id: '7', qv_order_type: 'grid_v4', invest_num: 0, user_id: 'ann' } as unknown as CopyBot;
const PageOfBot = () => <CopyBotPerformanceSection bot={ofAnn} />;

test('a press on the maker of a bot is reported, and opens their page', async () => {
  jest.spyOn(copyTradeReads, 'queryBotStatisticHistory').mockReturnValue(EMPTY);
  const report = jest.spyOn(ReportUtils, 'reportOrderFeedEvent').mockReturnValue();
  const publisherList = [{ user_id: 'ann' } as TradePublisher];
  // The performance section stands in for the whole page of the bot. KolPage renders nothing,
  // since just the arrival at its route and the parameters matter.
  openStack({ BotFeedDetail: PageOfBot, KolPage: () => null }, { tradeFollow: { publisherList } });
  act(() => navigate('BotFeedDetail', { qvOrderId: '7', qvOrderType: ExchangeOrderType.gridV4 }));
  fireEvent.press(await screen.findByTestId(copyIds.maker));
  // The whole list of calls is compared, so a second report of the same press would fail the test.
  expect(report.mock.calls).toEqual([['fw_detail_publisher', 'grid_v4', { order_id: '7' }]]);
  expect(navigationRef.getCurrentRoute()).toMatchObject({ name: 'KolPage', params: { kolUserId: 'ann' } });
});
