/*
 * Drives the price gap sheet, the settlement sheet and the risk plan page through presses and
 * typing, then looks at what reached a fake trade API or what the screen tells. The two bot sheets
 * get that API from a made-up desk, while the risk plan page gets it from the mocked
 * `useTradeAPI`. The fake and its recorded calls are shared by all tests, so they are cleared
 * before each one.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { of, throwError } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import { useTradeAPI } from '@/core/market/providerHooks';
import type { Desk } from '@/features/bots';
import { changeMade } from '@/lib/common/lostOutcome';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { overlayIds } from '@/ui/overlays/testIds';
import { appSheet, hidden, isShown, settle } from '@/ui/overlays/testing';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { openPage } from '@/ui/testing';
import type { CoinArbitrage, UsdtArbitrage } from './arbitrageBot';
import { FSAPriceGapSheet } from './gap/FSAPriceGapSheet';
import FSARiskPlan from './riskPlan/FSARiskPlan';
import { CMFSAAutoSettleView } from './settle/CMFSAAutoSettleView';
import { arbitrageIds } from './testIds';

// The page isn't in front, so the sheets follow no prices.
jest.mock('@/core/PageFocusManager', () => ({ usePageFocused: () => false }));
// Returns undefined until a test gives it a value. Only the risk plan test does so, since the bot
// sheets are handed their API.
jest.mock('@/core/market/providerHooks', () => ({ useTradeAPI: jest.fn() }));

/**
 * The first two answer with a stream that emits once and ends, which lets `lastValueFrom` resolve.
 * `joinFSARiskPlan` has no answer until a test sets one.
 */
const api = {
  changeOrderTriggerPrices: jest.fn((_change: object) => of([])),
  patchFSAAutoSettle: jest.fn((_sells: boolean, _id: string) => of({})),
  joinFSARiskPlan: jest.fn(),
};
/**
 * Has only the members listed here, hence the cast. Texts that go through the desk come out as
 * their keys.
 */
const deskOf = () => ({ api, sheet: appSheet(), $st: (key: string) => key }) as unknown as Desk;
const press = async (testID: string) => {
  await act(async () => fireEvent.press(screen.getByTestId(testID, hidden)));
  settle();
};

async function openSheet(draw: (desk: Desk) => ReactElement): Promise<void> {
  // The page draws nothing, but it must be open before `appSheet()` is called, both to present the
  // sheet and to build the desk.
  openPage(() => null);
  await act(async () => appSheet().present(StackBottomSheetType.custom, draw(deskOf()), ['80%']));
  settle();
}

beforeEach(() => {
  jest.useFakeTimers();
  // Forgets recorded calls but keeps implementations, so the answers defined in `api` still hold
  // in the next test.
  jest.clearAllMocks();
});
afterEach(settle);

describe('the price gap of a running bot', () => {
  const open = (status: string) => {
    const bot = TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.fsa, { status })) as UsdtArbitrage;
    return openSheet((desk) => <FSAPriceGapSheet bot={bot} desk={desk} />);
  };
  const confirm = () => act(async () => fireEvent.press(screen.getByText('Save', hidden)));
  const sent = () => api.changeOrderTriggerPrices.mock.calls.map(([change]) => change);

  test('begins with the way out of waiting', async () => {
    await open('open_position');
    await confirm();
    // Nothing was typed or pressed before saving, so `-1` is what the sheet starts with for a bot
    // in `open_position`.
    expect(sent()).toEqual([expect.objectContaining({ priceType: 'price_diff_limit', triggerPrices: '-1' })]);
    settle();
    expect(isShown(arbitrageIds.gapLimit)).toBe(false);
  });

  test('is sent only as a number, and 0 is one', async () => {
    const type = (text: string) =>
      act(async () => fireEvent.changeText(screen.getByTestId(arbitrageIds.gapLimit, hidden), text));
    await open('running');
    // This press turns off "any gap", which leaves an empty field.
    await act(async () => fireEvent.press(screen.getByTestId(arbitrageIds.anyGap, hidden)));
    await confirm();
    // `-` isn't a number yet, while `101` is one and must be refused all the same.
    for (const text of ['-', '101']) {
      await type(text);
      await confirm();
    }
    // Covers three saves at once: the empty field, `-` and `101`. The `0` after them guards
    // against a check that takes zero for an empty field.
    expect(sent()).toEqual([]);
    await type('0');
    await confirm();
    expect(sent()).toEqual([expect.objectContaining({ triggerPrices: '0' })]);
  });
});

describe('what a coin-margined bot earns', () => {
  const open = (auto_settlement: boolean) => {
    const bot = TradeUtils.convertToExchangeOrder(changedBot(SERVER_BOTS.cm_fsa, { auto_settlement })) as CoinArbitrage;
    return openSheet((desk) => <CMFSAAutoSettleView bot={bot} desk={desk} />);
  };
  const choose = (name: string | RegExp) => act(async () => fireEvent.press(screen.getByText(name, hidden)));

  test('is sold only after a second question, and read again then', async () => {
    const change = jest.spyOn(changeMade, 'next');
    // The bot must start with false. Otherwise choosing to sell would be no change, and the first
    // press would just close the sheet.
    await open(false);
    await choose('Sold automatically');
    await press(overlayIds.action(1));
    expect(api.patchFSAAutoSettle).not.toHaveBeenCalled();
    expect(change).not.toHaveBeenCalled();
    // The same button as before, but the sheet now shows its question, so this press sends.
    await press(overlayIds.action(1));
    expect(api.patchFSAAutoSettle.mock.calls).toEqual([[true, expect.anything()]]);
    expect(change).toHaveBeenCalledTimes(1);
  });

  test('is kept without asking twice, and a choice that holds already sends nothing', async () => {
    await open(true);
    await choose(/^Kept in/);
    await press(overlayIds.action(1));
    expect(api.patchFSAAutoSettle.mock.calls).toEqual([[false, expect.anything()]]);
    // A new sheet for a bot that still sells. Saving without a choice must leave the count at the
    // one call from the first half.
    await open(true);
    await press(overlayIds.action(1));
    expect(api.patchFSAAutoSettle).toHaveBeenCalledTimes(1);
  });
});

// Each answer is a function, so its stream is made only when the page asks to join. The second row
// is a request that succeeds but reports `is_joined: false`, which must not be told as having
// joined.
test.each([
  ['You have joined the risk plan.', () => of({ is_joined: true })],
  ["You haven't joined the plan. Please try again later.", () => of({ is_joined: false })],
  ['no way', () => throwError(() => new Error('no way'))],
])('joining the risk plan tells "%s"', async (text, answer) => {
  api.joinFSARiskPlan.mockImplementation(answer);
  jest.mocked(useTradeAPI).mockReturnValue(api as never);
  jest.spyOn(AccountManager.shared, 'updateFSARiskPlanStatusObservable').mockReturnValue(of(undefined));
  openPage(FSARiskPlan, {}, { accountInfo: { fsaRiskPlanStatus: {} } });
  await press(arbitrageIds.joinPlan);
  await act(async () => fireEvent.press(screen.getByTestId(overlayIds.action(1), hidden)));
  expect(screen.getByText(text, hidden)).toBeTruthy();
});
