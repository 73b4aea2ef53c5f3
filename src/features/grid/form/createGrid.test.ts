/*
 * Runs `GridCommonActions.createOrderAction` from the values of a form up to the call of `create`,
 * with the sheets, the toast and the check by the exchange replaced by mocks. `start` builds the
 * parameters and resolves to whether a grid was created. The mock of `confirmMoney` plays a user
 * who agrees: it stores what was asked in `question` and calls its `send`. The tests share these
 * mocks, so `beforeEach` sets them up anew, and a test that needs another answer has to set it
 * before it calls `start`.
 */
import { BehaviorSubject, of, throwError } from 'rxjs';
import { AppState } from '@/core/store/AppState';
import { type GridForm, gridUserParams, rangeFigures } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { $st, GRID_FORM } from '@/lib/bot-trading/testing';
import { ErrorGenerate } from '@/lib/common/failure';
import { installTestDependency } from '@/lib/common/testing';
import { publicTradeAPI } from '@/lib/trade/api/TradeAPI';
import { toast } from '@/ui/overlays/toast';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';
import { confirmMoney, type MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { SelectorSheet } from '@/ui/sheets/SelectorSheet';
import { StackSheetContextInterfaceDefault } from '@/ui/sheets/StackBottomSheet';
import { GridCommonActions } from './GridCommonActions';

jest.mock('@/ui/overlays/toast', () => ({ toast: jest.fn() }));
jest.mock('@/ui/sheets/commonAlertShow', () => ({ commonAlertShowObserve: jest.fn() }));
jest.mock('@/ui/sheets/SelectorSheet', () => ({ SelectorSheet: jest.fn() }));
jest.mock('@/ui/sheets/confirmMoney', () => ({ confirmMoney: jest.fn() }));

const confirm = jest.mocked(confirmMoney);
/**
 * The question that was read last. It stays undefined if the user was never asked, and a second
 * `start` in the same test replaces it.
 */
let question: MoneyQuestion | undefined;
const insist = jest.mocked(commonAlertShowObserve);
const check = jest.fn();
const create = jest.fn<Promise<unknown>, [request: object, ignoresState: boolean]>();
const onSlippageChosen = jest.fn();

beforeEach(() => {
  // This also removes the implementations, so the defaults below have to come after it.
  // `SelectorSheet` and `commonAlertShowObserve` get no default: a test that reaches them must
  // give their answer itself.
  jest.resetAllMocks();
  installTestDependency();
  const state = { accountInfo: {}, tradeFollow: { publisherList: [] } };
  jest.spyOn(AppState, 'getState').mockReturnValue(state as never);
  question = undefined;
  // The question is read from the current value of the market, not from the parameters with which
  // the form was sent. If it isn't ready, the result is false and `send` is never called.
  confirm.mockImplementation(async (read: (now: unknown) => MoneyQuestion, live: BehaviorSubject<unknown>) => {
    question = read(live.value);
    return question.isReady !== false && question.send();
  });
  check.mockReturnValue(of({ result: true }));
  create.mockResolvedValue({});
});

/**
 * `change` alters the form, while `currentPrice` is the price that the market has by the time the
 * question is read.
 */
function start(change: Partial<GridForm> = {}, currentPrice = '150'): Promise<boolean> {
  const form: GridForm = { ...GRID_FORM, ...change };
  const fee = { fee: '0.001', error: '' };
  const limit = { amount: { min: 0.01, max: null }, cost: { min: 1, max: null } };
  // Both sets of parameters come from the same form and the same range figures, so they differ
  // through the price alone.
  const paramsAt = (price: string) =>
    gridUserParams({ ...form, currentPrice: price }, { fee, minInvest: '50', limit }, rangeFigures(form, fee.fee, 2));
  return GridCommonActions.createOrderAction({
    params: paramsAt(form.currentPrice),
    market: new BehaviorSubject(paramsAt(currentPrice)),
    tradeAPI: { ...publicTradeAPI, checkGridOrderCanCreate: check },
    $st,
    sheet: StackSheetContextInterfaceDefault,
    create,
    onSlippageChosen,
  });
}

/**
 * The requests in the order in which they were sent, without the flag that goes along as second
 * argument.
 */
const sent = () => create.mock.calls.map(([request]) => request);
const refusal = (code: number) => ErrorGenerate.generateError(code, 'no');
const amount = (text: string) => ({ moved: 'text' as const, text, slider: 0 });

// Bottom and count are both empty, but the toast names just the bottom.
test('names the first empty field, and asks nobody', async () => {
  expect(await start({ bottom: '', count: '' })).toBe(false);
  expect(toast).toHaveBeenCalledWith('trade_input_param_please grid_order_low');
  expect(confirm).not.toHaveBeenCalled();
});

test('shows the facts, and sends what was confirmed at the price of now', async () => {
  // Distances count from the market's 160, and further digits are cut off: 170 is 10 / 160 = 6.25%
  // away and reads 6.2%, 90 is 70 / 160 = 43.75% away and reads 43.7%.
  expect(await start({ triggerPrice: '170', triggerDirection: '1', stopLostPrice: '90' }, '160')).toBe(true);
  expect(question?.leaves).toBe('1,000 USDT');
  const facts = Object.fromEntries(question?.facts?.map(({ name, value }) => [name, value]) ?? []);
  expect(facts).toMatchObject({ range: '100 – 200', stopLoss: 'price_below_current 90 USDT 43.7%' });
  expect(facts.trigger).toBe('condition_grid_tip1 BTC price_above_current 170 USDT 6.2%');
  expect(facts).not.toHaveProperty('takeProfit');
  expect(sent()).toEqual([expect.objectContaining({ open_price: '160', condition_direction: '1' })]);
});

test('says so, and sends nothing, once the price has passed the trigger while the user was reading', async () => {
  // Direction `'1'` waits for a rise to 170, which a market at 180 has behind it.
  expect(await start({ triggerPrice: '170', triggerDirection: '1' }, '180')).toBe(false);
  // Warnings that don't apply keep their place as false or undefined, so the position in this list
  // counts.
  expect(question).toMatchObject({
    isReady: false,
    warnings: ['trigger_passed_rising BTC 170 USDT', false, undefined],
  });
  expect(create).not.toHaveBeenCalled();
});

test('takes of both coins what the grid needs at the price of now', async () => {
  // The amount is that of one order, here 1 BTC, and the balances are large enough for either
  // price.
  const both = { useAllCoins: true, amount: amount('1'), baseAvailable: '10', quoteAvailable: '1000' };
  await start(both);
  expect(question?.leaves).toBe('1.02 BTC + 102 USDT');
  // At 190 the buys at 150 and 100 take 250 USDT for 1 BTC each, and no BTC is needed for a sale.
  // The request holds 0.02 BTC and 2 USDT on top of that, the same extra as at 150.
  await start(both, '190');
  // With three prices the nearest has no order: one buys and one sells at 150, two buy at 190.
  expect(sent()).toMatchObject([
    { base_total_investment: '1.02', quote_total_investment: '102' },
    { base_total_investment: '0.02', quote_total_investment: '252' },
  ]);
});

// The range is 100 to 200 unless a row changes it. A start below the range leaves the grid with
// BTC, a start above it with USDT, and a start exactly on the edge counts as inside. In the last
// row the market at 150 is above the top of 140, but the trigger at 120 lies within the range.
test.each([
  [{ bottom: '150.01' }, 'BTC'],
  [{ bottom: '150.01', trend: 'short' as const }, 'BTC'],
  [{ top: '149.99' }, 'USDT'],
  [{ top: '150' }, undefined],
  // The price at which the grid starts is the one that counts.
  [{ triggerPrice: '90', triggerDirection: '-1' as const }, 'BTC'],
  [{ top: '140', triggerPrice: '120', triggerDirection: '-1' as const }, undefined],
])('a grid with %j that starts at 150 says which coin it holds outside its range: %s', async (change, coin) => {
  await start(change);
  // `filter(Boolean)` removes the places of warnings that don't apply, so an empty list means that
  // there is none.
  expect(question?.warnings?.filter(Boolean)).toEqual(coin ? [`grid_outside_range ${coin}`] : []);
});

// The limit is twice the price of 150: 300 itself passes, and one cent more needs the user's
// agreement.
test('warns of a lower price far above the market', async () => {
  await start({ bottom: '300.01', top: '400' });
  expect(question?.agreement).toBeDefined();
  await start({ bottom: '300', top: '400' });
  expect(question?.agreement).toBeUndefined();
});

// The columns are the investment, the answer in the sheet and how often the sheet opens. Exactly
// 50000 doesn't open it yet. `'no'` goes on without a limit, while undefined stands for a sheet
// that was closed without an answer and ends the creation.
test.each([
  ['50000', undefined, 0],
  ['50000.01', '0.05', 1],
  ['50000.01', 'no', 1],
  ['50000.01', undefined, 1],
])('an investment of %s USDT may ask for a limit: %s', async (invest, choice, questions) => {
  jest.mocked(SelectorSheet).mockReturnValue(of(choice));
  const isCreated = await start({ quoteAvailable: '100000', amount: amount(invest) });
  expect(SelectorSheet).toHaveBeenCalledTimes(questions);
  // The answer is undefined in the first row too, but there nobody was asked, so the grid is
  // created all the same.
  expect(isCreated).toBe(!(questions && choice === undefined));
  // 5% above the price of 150 is 157.5.
  const limit = choice === '0.05' ? '157.5' : undefined;
  if (!isCreated) return;
  expect(sent()).toMatchObject([{ open_position_buy_limit: limit }]);
  // A chosen price limit stands in the question before the money moves.
  expect(question?.facts?.find(({ name }) => name === 'priceLimit')?.value).toBe(limit && '157.50 USDT');
});

// The 60000 would be over the limit of 50000 if it were read as USDT, but with `useAllCoins` it is
// an amount of BTC. The balances are this large so that the grid isn't refused for lack of coins.
test('a grid that takes both coins as they are moves no price: its amount of coins is no sum of dollars', async () => {
  const rich = { baseAvailable: '1000000', quoteAvailable: '100000000' };
  expect(await start({ ...rich, useAllCoins: true, amount: amount('60000') })).toBe(true);
  expect(SelectorSheet).not.toHaveBeenCalled();
});

// Each row holds a function and not a prepared mock, because `beforeEach` resets the mocks after
// the table is built. The function then replaces one default of the test.
test.each<[string, () => void, string | undefined]>([
  ['the user says no', () => confirm.mockResolvedValue(false), undefined],
  [
    'the exchange says no',
    () => check.mockReturnValue(of({ result: false, reason: 'INSUFFICIENT_INVEST' })),
    'INSUFFICIENT_INVEST',
  ],
  ['the exchange gives no reason', () => check.mockReturnValue(of({ result: false })), 'trade_error_unknown'],
  ['the exchange can’t be asked', () => check.mockReturnValue(throwError(() => refusal(-7))), 'no'],
])('sends nothing when %s', async (_, prepare, text) => {
  prepare();
  expect(await start()).toBe(false);
  expect(create).not.toHaveBeenCalled();
  // The first row has no text, as a user who says no is not expected to get a toast with a reason.
  if (text) expect(toast).toHaveBeenCalledWith(expect.stringContaining(text));
});

// The first `start` ends after one call because the user answers `'0'`. The second sends, is
// refused, gets `'1'` and sends again with the flag set; that refusal opens no further question.
// Both runs together make the three calls and two questions counted below.
test('a refusal for the market’s state is sent once more when the user insists, and never a third time', async () => {
  create.mockRejectedValue(refusal(-49));
  insist.mockReturnValueOnce(of('0'));
  expect(await start()).toBe(false);
  expect(create).toHaveBeenCalledTimes(1);
  insist.mockReturnValueOnce(of('1'));
  expect(await start()).toBe(false);
  expect(create.mock.calls.map(([, ignoresState]) => ignoresState)).toEqual([false, false, true]);
  expect(insist).toHaveBeenCalledTimes(2);
});

// Code -33 differs from the -49 above in that the user isn't offered a second try.
test('any other failure ends it', async () => {
  create.mockRejectedValue(refusal(-33));
  expect(await start()).toBe(false);
  expect(create).toHaveBeenCalledTimes(1);
  expect(insist).not.toHaveBeenCalled();
});
