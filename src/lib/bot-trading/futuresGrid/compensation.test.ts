/*
 * Checks how a campaign's settings become the preset of a form, when a campaign counts as running,
 * and that a type taken from a link stays inside its part of the path. The hook is rendered
 * against a fake server, while the two plain checks need no request.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { installTestDependency, TestServer } from '../../common/testing';
import { GridV4FuturesRiskLess } from './compensation';

const { useConfig, isRiskLessOrderCheck, checkOrderInactive } = GridV4FuturesRiskLess;

beforeEach(() => installTestDependency());

it('a campaign gives a form its pair and its settings, and a link can’t ask for anything else', async () => {
  // Both names are for `en`; the preset is built from entries, where the later one replaces the
  // earlier.
  const activity_tag = [
    { lang: 'en', content: 'first' },
    { lang: 'en', content: 'Loss cover' },
  ];
  const data = { symbols: 'BTC.PERP/USDT', leverage: '3', activity_tag };
  const server = new TestServer(() => ({ body: { code: 0, data } }));
  const { result } = renderHook(() => useConfig({ copy_type: 'a/../b?client_id=', channel: 'feed' }));
  await waitFor(() => expect(result.current.loading).toBe(false));
  expect(result.current.config).toEqual({
    base: 'BTC.PERP',
    quote: 'USDT',
    leverage: '3',
    lang: { en: 'Loss cover' },
    loss_stop_type: 'profit_ratio',
    copy_from: 'feed',
  });
  // The slash, question mark and equals sign are escaped, so the text can neither climb to another
  // path nor add a parameter.
  expect(server.urlOf()).toContain('/compensation_activity/a%2F..%2Fb%3Fclient_id%3D/?');
  expect(server.header('Authorization')).toBeUndefined();
});

it('nothing is asked without a campaign', async () => {
  const server = new TestServer(() => 'lost');
  const { result } = renderHook(() => useConfig({}));
  await waitFor(() => expect(result.current.loading).toBe(false));
  expect(server.requests).toHaveLength(0);
  // The prefix alone is enough, but a shorter beginning of it isn't.
  expect([undefined, '', 'activity_compensation_', 'activity'].map(isRiskLessOrderCheck)).toEqual([
    false,
    false,
    true,
    false,
  ]);
});

it('knows a campaign that hasn’t begun, and one that is over', () => {
  // A minute on either side of the clock keeps the result independent of how long the test takes.
  const [before, after] = [Date.now() - 60_000, Date.now() + 60_000];
  expect(checkOrderInactive({ start: after })).toEqual({ startInactive: true, endInactive: false });
  expect(checkOrderInactive({ start: before, end: before })).toEqual({ startInactive: false, endInactive: true });
  // A missing bound leaves the campaign open on that side.
  expect(checkOrderInactive({})).toEqual({ startInactive: false, endInactive: false });
});
