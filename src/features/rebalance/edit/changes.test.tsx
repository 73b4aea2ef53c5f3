/*
 * Opens the edit pages and the stop sheet with a real converted bot, while the trade API, the live
 * bot and the profit are replaced. Calls that are sent leave their arguments in one record, and a
 * second record makes chosen calls fail; both are emptied before each test. Profit comes from a
 * subject, so a test can change it while a sheet is open. Timers are fake: helpers move time on
 * after a press, and the end of a test runs it past the delay for trades.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { BehaviorSubject, defer, of, throwError } from 'rxjs';
import { useDesk } from '@/features/bots';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { toSymbolList } from '@/lib/quotation/symbolData';
import { BTC_USDT } from '@/lib/trade/api/testing';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { PButton } from '@/ui/buttons/PButton';
import { overlayIds } from '@/ui/overlays/testIds';
import { hidden, settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { isRebalance, type Rebalance } from '../rebalanceBot';
import { rebalanceIds } from '../testIds';
import { openStopSheet } from './openStopSheet';
import { TRADING_TIME } from './portfolioRequest';
import SRChangeCoinsPage from './SRChangeCoinsPage';
import SRCoinAndPortfolioEditPage from './SRCoinAndPortfolioEditPage';
import { rebalanceEditIds } from './testIds';

/** Arguments of each change that was sent, by the name of its call. */
let mockSent: Record<string, unknown[]> = {};
/**
 * What a call should fail with, by the same names as in `mockSent`. Calls without an entry
 * succeed.
 */
let mockFailures: Record<string, unknown> = {};
/**
 * defer records a call when it is subscribed to, not when it is built. A request that was prepared
 * but never sent thus leaves no trace, which the tests on unsent changes rely on.
 */
const mockCall =
  (name: string) =>
  (...sent: unknown[]) =>
    defer(() => {
      // A second call of the same name replaces the first, so the record tells what was sent last,
      // not how often.
      mockSent[name] = sent;
      // Looks for the key, not the value, so even an undefined failure would be thrown.
      return name in mockFailures ? throwError(() => mockFailures[name]) : of(true);
    });
const mockApi = {
  modifySRRules: mockCall('rules'),
  smartRebalanceUpdatePortfolio: mockCall('portfolio'),
  modifySRPriceInfo: mockCall('stops'),
};
/**
 * Starts without figures, as when the profit isn't known yet.
 */
const mockProfit = new BehaviorSubject<ProfitFigures>({});

// Jest lifts these calls above the imports and lets their factories use outer names that begin
// with `mock`. The constant is read inside the inner function because it has no value yet when the
// factory runs.
jest.mock('@/core/market/providerHooks', () => ({ useTradeAPI: () => mockApi }));
// An empty object is enough: EditPage only asks whether the markets are there, and would show the
// pending view without it.
jest.mock('@/core/market/symbolHooks', () => ({ useExchangeSymbolData: () => ({}) }));
// No live data, so EditPage falls back on the order from the route, which is the bot that the test
// passes.
jest.mock('@/core/orders/liveOrderHooks', () => ({ useBot: () => ({}) }));
// The factory can't use the imports of this module, so it fetches the real hook itself. With it a
// new value of the subject draws the component again.
jest.mock('@/core/orders/useOrderProfit', () => {
  const { useSubject } = jest.requireActual('@/lib/common/streamHooks');
  return { useOrderProfit: () => ({ profit: useSubject(mockProfit) }) };
});

/**
 * Changes fields of a server bot and sends it through the real conversion. The check narrows the
 * type, and stops a test early if its data no longer make a portfolio.
 */
function botWith(data: object): Rebalance {
  const bot = convertToExchangeOrder(changedBot(SERVER_BOTS.SR, { qv_order_sub_type: 'multi_coins', ...data }));
  if (!isRebalance(bot)) throw new Error('no portfolio');
  return bot;
}

/** Waits until sheets have opened, but not until toasts have gone. */
const pass = () => act(() => jest.advanceTimersByTime(1000));
const pressOn = (button: ReturnType<typeof screen.getByTestId>) => {
  fireEvent.press(button);
  pass();
};
const press = (testID: string) => pressOn(screen.getByTestId(testID, hidden));
/**
 * Focus and blur surround the text as with a real user, so that a field that acts on either
 * behaves as in the app.
 */
const type = (testID: string, text: string) => {
  fireEvent(screen.getByTestId(testID, hidden), 'focus', { target: {} });
  fireEvent.changeText(screen.getByTestId(testID, hidden), text);
  fireEvent(screen.getByTestId(testID, hidden), 'blur');
};
/** Presses the button at the foot of the page. */
const pressConfirm = () => pressOn(screen.getByText('Continue', hidden));
const toast = () => screen.getByTestId(overlayIds.toast, hidden);
const isDisabled = (testID: string) => screen.getByTestId(testID, hidden).props.accessibilityState?.disabled;

beforeEach(() => {
  jest.useFakeTimers();
  mockSent = {};
  mockFailures = {};
  // A profit of 20 on a cost of 1000 is the 2 percent given here; tests that need other figures
  // push their own.
  mockProfit.next({ totalCost: 1000, totalProfit: 20, totalProfitPercent: 2 });
  const symbols = ['BTC', 'ETH'].map((base) => ({ ...BTC_USDT, base, baseDisplay: base, symbol: `${base}/USDT` }));
  // Coins without a market are dropped from the form, so both coins of the test portfolios need a
  // symbol here.
  SymbolDataProvider.spot.list.next(toSymbolList(symbols));
});
/** Lets toasts go and the bot finish its trades before the next test. */
afterEach(() => act(() => jest.advanceTimersByTimeAsync(5000 + TRADING_TIME)));

describe('an edited portfolio', () => {
  function edit(data: object = {}) {
    openPage(SRCoinAndPortfolioEditPage, { order: botWith(data) });
    settle();
  }
  // Goes from the foot of the page through the money question. The async act also lets promises
  // settle that the press sets off.
  async function confirm() {
    pressConfirm();
    await act(async () => press(overlayIds.action(1)));
  }

  // Both calls are EMPTY here, yet success is still told, since toArray gives an empty list as the
  // answer.
  it('sends nothing when nothing was changed', async () => {
    edit({ rebalance_enabled: false });
    await confirm();
    expect(mockSent).toEqual({});
    expect(toast()).toHaveTextContent('Changed');
  });

  it('keeps the trigger prices that it still waits for', async () => {
    const eth = { base: 'ETH', percent: '0.5' };
    const btc = { base: 'BTC', percent: '0.5', condition: '50000', condition_direction: '-1' };
    edit({ status: 'condition_lock', portfolio: [btc, eth] });
    type(rebalanceIds.share('BTC'), '60');
    type(rebalanceIds.share('ETH'), '40');
    await confirm();
    // The second argument holds the shares: 60 typed becomes '0.6', while condition and direction
    // of BTC return as they came.
    expect(mockSent.portfolio?.[1]).toEqual([
      { ...btc, percent: '0.6' },
      { ...eth, percent: '0.4' },
    ]);
  });

  it('keeps its shares when its new rule was refused', async () => {
    mockFailures = { rules: ErrorGenerate.generateError(-1, 'no') };
    edit();
    type(rebalanceIds.share('BTC'), '60');
    type(rebalanceIds.share('ETH'), '40');
    press(rebalanceIds.mode);
    fireEvent.press(screen.getByText('Never', hidden));
    settle();
    await confirm();
    // The whole record is compared, so a portfolio call after the refused rule would fail the
    // test. With rebalancing off, the rule has a single field.
    expect(mockSent).toEqual({ rules: [{ rebalance_enabled: false }, 'smart_rebalance', expect.anything()] });
    press(overlayIds.action(0));
  });
});

// In the second row 19 and 0.9 make 19.9, far below the 200 in the message; in the first there are
// no figures to judge, so no message either.
test.each([
  ['is unknown', {}, undefined],
  ['is too little for any change', { totalCost: 19, totalProfit: 0.9 }, /200 USDT/],
])('coins are not changed while the worth of the bot %s', (_, profit, text) => {
  mockProfit.next(profit);
  openPage(SRChangeCoinsPage, { order: botWith({}) });
  settle();
  pressConfirm();
  // In both rows the money question must not have opened.
  expect(screen.queryByTestId(overlayIds.action(1), hidden)).toBeNull();
  const told = screen.queryByTestId(overlayIds.toast, hidden);
  if (text) expect(told).toHaveTextContent(text);
  else expect(told).toBeNull();
});

/**
 * The desk comes from a hook, so a component is needed to get one and hand it to the sheet.
 */
function Opener() {
  const desk = useDesk();
  return <PButton testID="open" text="open" onPress={() => openStopSheet(botWith({}), 'stopLossPercentage', desk)} />;
}

describe('a stop-loss', () => {
  function open() {
    openPage(Opener);
    press('open');
  }

  // Follows one typed value through three profits: unknown blocks the button, -7 makes -5.5 an
  // error, and -3 allows it. It is then sent as -5.5 / 100, that is '-0.055'.
  it('waits for the profit, and is checked again with each new one', () => {
    mockProfit.next({});
    open();
    type(rebalanceEditIds.stop, '-5.5');
    expect(isDisabled(overlayIds.action(1))).toBe(true);
    act(() => mockProfit.next({ totalProfitPercent: -7 }));
    expect(isDisabled(overlayIds.action(1))).toBe(true);
    expect(screen.getByText(/must be below -7/, hidden)).toBeTruthy();
    act(() => mockProfit.next({ totalProfitPercent: -3 }));
    press(overlayIds.action(1));
    expect(mockSent.stops?.[0]).toEqual({ loss_stop_percentage: '-0.055' });
  });

  // The bot has no stop-loss, so the field is empty from the start and saving sends null. After
  // the lost answer the sheet must be gone, because the change may already have been made.
  it('is taken away with an empty field; after a lost answer nobody is asked to send it again', () => {
    mockFailures = { stops: ErrorGenerate.generateError(NO_ANSWER, 'lost') };
    open();
    press(overlayIds.action(1));
    expect(mockSent.stops?.[0]).toEqual({ loss_stop_percentage: null });
    expect(screen.getByText(/may have worked or not/, hidden)).toBeTruthy();
    expect(screen.queryByTestId(rebalanceEditIds.stop, hidden)).toBeNull();
  });
});
