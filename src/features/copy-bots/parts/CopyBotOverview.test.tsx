/*
 * Checks what the box in a post shows for a running, a copied, a stopped and an unreachable bot.
 * Each case gives the changes to the server's record, the texts that must appear and those that
 * must not. Requests go to a test server, so the reading hook and the drawing are tested together.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { TestServer } from '@/lib/common/testing';
import { COPY_TRADE_PATHS } from '@/lib/trade/wireCopyTrade';
import { openPage } from '@/ui/testing';
import { copyIds } from '../testIds';
import CopyBotOverview from './CopyBotOverview';

/**
 * What the post itself says: open and not copied. Cases where the server says otherwise prove that
 * its answer wins.
 */
const told = {
  qv_order_id: '7',
  qv_order_type: 'grid_v4',
  bot_name: 'Evergreen',
  is_copy_trade: false,
  order_status: 'open',
} as const;

const record = {
  ...told,
  investment_token: 'USDT',
  bot_tag: [{ title: 'Calm', content: '', is_main: true }],
  invest_num: 3,
  invest_num_amount: '900',
  order_create_time: Date.now() - 86_400_000,
  order_end_time: 0,
};

/**
 * Matches either label of the button, so its absence means that no button is drawn.
 */
const SEE = /See details|Your copy/;

// A post doesn't change with its bot: what it says of the bot may be out of date.
it.each([
  ['a running bot with what it has earned', {}, [/Calm/, /\+5.00%/, /900/, SEE], [/You copy it|Stopped/]],
  ['one that the user copies without', { is_copy_trade: true }, [/You copy it/, SEE], [/%/, /Calm/]],
  ['a stopped one as its record alone', { order_status: 'close' }, [/Stopped/, /\+5.00%/], [/Calm/, /900/, SEE]],
  ['the way to one that nobody answers for', undefined, [/Evergreen/, SEE], [/%/]],
])('a post shows %s', async (_what, now, there, missing) => {
  const server = new TestServer(({ url = '' }) => {
    // A return of 0.05 is what the cases expect to see as +5.00%.
    if (url.includes(COPY_TRADE_PATHS.overview)) return { body: { code: 0, data: { rota: '0.05' } } };
    if (url.includes(COPY_TRADE_PATHS.history)) return { body: { code: 0, data: [] } };
    // An empty object is truthy and serves the record unchanged; undefined makes the record fail,
    // so only the post's own data is left.
    return now ? { body: { code: 0, data: { ...record, ...now } } } : { status: 500, body: {} };
  });
  openPage(() => <CopyBotOverview trading_bot_data={told} />);
  const box = screen.getByTestId(copyIds.overview);
  // Without the check on requests, the last case would pass at once, since the post's own name and
  // button are there from the start.
  const drawn = () => {
    expect(server.requests.length).toBeGreaterThan(0);
    for (const text of there) expect(box).toHaveTextContent(text);
  };
  // The first request waits until the code that sends it has loaded.
  await waitFor(drawn);
  // Checked only after the expected texts have appeared: before the answer, most of these would be
  // missing anyway.
  for (const text of missing) expect(box).not.toHaveTextContent(text);
});
