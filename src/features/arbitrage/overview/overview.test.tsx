/*
 * Checks the arbitrage overview page against a mocked `useOfBots`, so no bot data is loaded from a
 * server. The mock looks up its reply in `answers` under the key "type what": an entry there comes
 * back as data, and a missing one comes back as `failed`. `answers` is shared and not emptied
 * between tests, so the first test relies on running before the others fill it.
 */
import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { useOfBots } from '@/core/orders/liveOrderHooks';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { listIds } from '@/ui/lists/testIds';
import { openPage } from '@/ui/testing';
import ArbitrageOverviewPage from './ArbitrageOverviewPage';
import { arbitrageOverviewIds as ids } from './testIds';

jest.mock('@/core/orders/liveOrderHooks', () => ({ useOfBots: jest.fn() }));

const reload = jest.fn();
const failed = { failure: { code: 503, message: '', serverMessage: '', path: '' }, isReloading: false, reload };
const answers: Record<string, unknown> = {};

beforeEach(() => {
  jest.useFakeTimers();
  // For example, type `fsa` and question `wallet` read `answers['fsa wallet']`. The lookup runs at
  // each call, so a test must fill in its answers before it opens the page.
  jest
    .mocked(useOfBots)
    .mockImplementation((type, what) =>
      answers[`${type} ${what}`] ? { data: answers[`${type} ${what}`], isReloading: false, reload } : failed,
    );
});
// Timers that are still pending run inside `act`, so the state updates they cause are applied
// before the next test starts.
afterEach(() => act(() => jest.runOnlyPendingTimers()));

const open = () => openPage(ArbitrageOverviewPage, {}, { accountInfo: { apiKey: { key_id: 'key' } as never } });

test('what could not be read is neither 0 nor an empty list, and a press asks again', async () => {
  open();
  await act(async () => fireEvent.press(screen.getByTestId(ids.tab('fsa'))));
  const texts = [ids.invested, ids.dayProfit, ids.profit].flatMap((id) => screen.getAllByTestId(id));
  for (const figure of texts) expect(figure).toHaveTextContent(/^--/);
  // The retry button is looked up inside the running list, because other parts of the page may
  // offer one with the same id.
  fireEvent.press(within(screen.getByTestId(ids.running)).getByTestId(listIds.retry));
  expect(reload).toHaveBeenCalledTimes(1);
});

test('a user without bots sees that, and how to set one up', async () => {
  answers['fsa wallet'] = { investment: new SafeDecimal(0), dayProfit: new SafeDecimal(0) };
  answers['fsa shares'] = { investCoinList: [], invested: [], profits: [] };
  open();
  await act(async () => fireEvent.press(screen.getByTestId(ids.tab('fsa'))));
  expect(within(screen.getByTestId(ids.running)).getByTestId(listIds.empty)).toBeTruthy();
  expect(screen.queryByTestId(ids.rates)).toBeNull();
});

test('a profit in ETH is told to people who listen in ETH', async () => {
  answers['cm_fsa profit of 7 days'] = [{ timestamp: 1_700_000_000, pnl: 0.5 }];
  open();
  // The pattern wants at least one zero after the 5: "+0.50 ETH" passes, while "+0.5 ETH" or an
  // amount without its sign fails.
  expect(await screen.findByRole('adjustable')).toHaveAccessibilityValue({ text: /: \+0\.50+ ETH$/ });
});
