/*
 * Checks which events are recorded when a user presses a copied bot's card or opens its page. Each
 * test renders the real component, then reads the shared `reportRecord` through `told`, which also
 * empties it. The record is cleared before each test, so events of one can't count in the next.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import { type CopyBot, copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { reportRecord } from '@/platform/reportRecord';
import { openPage } from '@/ui/testing';
import { CopyBotCard } from './parts/CopyBotCard';
import CopyBotPage from './screens/CopyBotPage';

const bot = {
  qv_order_id: '7',
  qv_order_type: 'grid_v4',
  bot_name: 'Evergreen',
  order_status: 'open',
  is_copy_trade: false,
  invest_num: 0,
  bot_tag: [],
  params: { base: 'BTC', quote: 'USDT' },
} as unknown as CopyBot;

/** Events since the last call, by name. An event that goes to several services counts once. */
async function told(): Promise<Map<unknown, unknown>> {
  // Gives pending promises a turn, so that events sent after an asynchronous step are in the list
  // before it is read.
  await act(async () => {});
  const events = reportRecord.list().filter(({ call }) => call === 'logEvent' || call === 'track');
  reportRecord.clear();
  // A later event of the same name replaces the earlier one, so the map tells what was sent, but
  // not how often.
  return new Map(events.map(({ values: [name, values] }) => [name, values]));
}

beforeEach(() => reportRecord.clear());

test.each([
  ['its name', 'Evergreen', 'detail', 'fw_bot_card_grid_v4'],
  ['its button', 'See details', 'copy', 'fw_bot_view_grid_v4'],
])('a press on %s tells that somebody looks at a bot', async (_what, text, click_btn, event) => {
  openPage(() => <CopyBotCard item={bot} from="Home-discover" />);
  fireEvent.press(screen.getByText(text));
  const events = await told();
  const press = { from: 'Home-discover', bot_id: '7', click_btn };
  expect(events.get('homepage_copybot_click')).toEqual(expect.objectContaining(press));
  // `state` repeats the bot's `is_copy_trade`, and `sign` is false because no user is logged in
  // here.
  const looked = expect.objectContaining({ order_id: '7', state: false, sign: false });
  expect([events.get(event), events.get('fw_sig_view_grid_v4')]).toEqual([looked, looked]);
});

test.each([
  ['a link', 'share', true],
  ['elsewhere', undefined, false],
])('the page of a bot tells who came to it from %s', async (_where, from, isShared) => {
  // An observable that ends without a value: the events have to be sent even though the bot itself
  // never arrives.
  jest.spyOn(copyTradeReads, 'queryOrderFeedListTradingBotOrder').mockReturnValue(of());
  openPage(CopyBotPage, { qvOrderId: '7', qvOrderType: 'grid_v4', from });
  const events = await told();
  expect(events.get('copybot_enter')).toEqual(expect.objectContaining({ order_id: '7', order_type: 'grid_v4' }));
  expect(events.has('share_copy_bot')).toBe(isShared);
});
