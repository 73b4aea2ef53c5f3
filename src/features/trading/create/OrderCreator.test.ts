/*
 * Runs createOrder against a faked request and checks what is sent, which callback hears of the
 * outcome, and which message the user gets. The three ways of showing a message are mocked, while
 * the choice between them in createErrors runs for real. The translator from the testing module
 * yields the key followed by its values, so expected texts read like "bot_error_50 BTC/USDT". Each
 * test changes a working order through create, or makes the request fail through failWith.
 */
import { of, throwError } from 'rxjs';
import { $st } from '@/lib/bot-trading/testing';
import { ErrorGenerate, NO_ANSWER } from '@/lib/common/failure';
import { signInChanged } from '@/lib/common/signIn';
import { installTestDependency } from '@/lib/common/testing';
import { publicTradeAPI } from '@/lib/trade/api/TradeAPI';
import { toast } from '@/ui/overlays/toast';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';
import { LinkEnterSheetModal } from './LinkEnterSheetModal';
import { type NewOrder, OrderCreator } from './OrderCreator';

jest.mock('@/ui/overlays/toast', () => ({ toast: jest.fn() }));
jest.mock('@/ui/sheets/commonAlertShow', () => ({ commonAlertShowObserve: jest.fn() }));
jest.mock('./LinkEnterSheetModal', () => ({ LinkEnterSheetModal: jest.fn() }));

const request = jest.fn();
const onCreateOrderSuccess = jest.fn();
const onOutcomeUnknown = jest.fn();

// Clearing the mocks drops their recorded calls, which the tests count and read from index 0. The
// two return values are then set again, so a failure set up by one test doesn't reach the next.
beforeEach(() => {
  jest.clearAllMocks();
  installTestDependency();
  // The code under test subscribes to what this returns, so the mock has to give an observable.
  jest.mocked(commonAlertShowObserve).mockReturnValue(of('0'));
  request.mockReturnValue(of({ status: 0, orderId: '1' }));
});

/**
 * The copyType in params is there to be overwritten: createOrder takes that field from followOrder
 * alone.
 */
const create = (change: Partial<NewOrder> = {}) =>
  OrderCreator.createOrder({
    params: { bot: {}, copyType: 'typed in by a form' },
    orderType: 'grid_v4',
    baseDisplay: 'ETH',
    quote: 'USDT',
    $st,
    tradeAPI: { ...publicTradeAPI, createOrderObservable: request },
    prepareCreateOrder: async () => true,
    onCreateOrderSuccess,
    onOutcomeUnknown,
    ...change,
  });

/**
 * Makes the request itself fail, which happens after the order counts as sent. The data travels
 * with the code, as details of the refusal.
 */
const failWith = (code: number | string, data?: object) =>
  request.mockReturnValue(throwError(() => ErrorGenerate.generateError(code, 'no', { data })));

test('an order says what it was made after, and nothing that its form has made up', async () => {
  await create();
  await create({ followOrder: { copyType: 'ai' } });
  expect(request.mock.calls.map(([{ copyType, orderType }]) => [copyType, orderType])).toEqual([
    [undefined, 'grid_v4'],
    ['ai', 'grid_v4'],
  ]);
  expect(onCreateOrderSuccess).toHaveBeenCalledTimes(2);
  expect(toast).toHaveBeenCalledWith('trade_create_order_success');
});

test('what the check before it has refused isn’t sent, and isn’t explained twice', async () => {
  // -100001 is the code createOrder throws when the check says no. It skips the messages, because
  // the check has already told the user.
  await expect(create({ prepareCreateOrder: async () => false })).rejects.toMatchObject({ code: -100001 });
  expect(request).not.toHaveBeenCalled();
  expect(toast).not.toHaveBeenCalled();
});

test('what one user has agreed to isn’t sent for the next one', async () => {
  // The check agrees, but the sign-in number changes while it runs. createOrder compares the
  // number from before with the one after, and refuses.
  const signOutMeanwhile = async () => {
    signInChanged();
    return true;
  };
  await expect(create({ prepareCreateOrder: signOutMeanwhile })).rejects.toMatchObject({ code: -100001 });
  expect(request).not.toHaveBeenCalled();
});

test('only an order that was sent can have got lost', async () => {
  const lost = ErrorGenerate.generateError(NO_ANSWER, 'no answer');
  // The same failure, raised before the request, can't have left an order behind. It is told as an
  // ordinary error, which accounts for the one toast.
  await expect(create({ prepareCreateOrder: () => Promise.reject(lost) })).rejects.toBe(lost);
  expect(onOutcomeUnknown).not.toHaveBeenCalled();
  expect(toast).toHaveBeenCalledTimes(1);
  failWith(NO_ANSWER);
  await expect(create()).rejects.toBeDefined();
  // Now the request was on its way, so the form's callback takes over and the count of toasts
  // stays at 1.
  expect(onOutcomeUnknown).toHaveBeenCalledTimes(1);
  expect(toast).toHaveBeenCalledTimes(1);
});

test('a refusal is told once: by the form that knows it, else here', async () => {
  failWith(-49, { base: 'BTC' });
  // With -49 among ownErrors the form still gets the rejection, but no alert opens.
  await expect(create({ ownErrors: [-49] })).rejects.toBeDefined();
  expect(commonAlertShowObserve).not.toHaveBeenCalled();
  await expect(create()).rejects.toBeDefined();
  const [texts] = jest.mocked(commonAlertShowObserve).mock.calls[0] ?? [];
  // The coin comes from the refusal's data, BTC, and not from the form's ETH; the quote is still
  // the form's USDT.
  expect(texts).toMatchObject({ title: 'can_not_create_bot', content: 'bot_error_50 BTC/USDT' });
});

test('a coin that nobody has named is no empty place in the name of its pair', async () => {
  failWith(-49);
  await expect(create({ baseDisplay: '', quote: '' })).rejects.toBeDefined();
  const [texts] = jest.mocked(commonAlertShowObserve).mock.calls[0] ?? [];
  expect(texts).toMatchObject({ content: 'bot_error_50 --/--' });
});

test.each<[string, Partial<NewOrder>, string]>([
  ['a bot', { botName: 'bot_line_twap' }, 'bot_line_twap'],
  ['an order by hand', { orderType: 'limit' }, 'trading_word'],
])('%s that isn’t offered in a country is named', async (_, order, name) => {
  // The country goes into the content of the sheet; the title checked below holds just the name of
  // the bot, or the word for trading when the order has no botName.
  failWith(-99, { country: 'FR' });
  await expect(create(order)).rejects.toBeDefined();
  const [texts] = jest.mocked(LinkEnterSheetModal).mock.calls[0] ?? [];
  expect(texts?.title).toBe(`bot_trading_country_disable ${name}`);
});

// The first two rows share a code and differ in sub_order_type: a smart trade gets the fixed limit
// of 2, while the other falls through to the general parser. 40700110 has its own entry in the
// table, and -33 is left to the parser.
test.each<[number, NewOrder['params'], string]>([
  [-50010, { bot: { sub_order_type: 'smart_trade' } }, 'bot_error_martingale_smart_trade_limit_exceeded 2'],
  [-50010, { bot: { sub_order_type: 'normal' } }, 'bot_error_robots_limit_exceeded --'],
  [40700110, {}, 'bot_error_bots_has_reached_the_maximum'],
  [-33, {}, 'grid_create_error_has_pending'],
])('%i of %p reads %s', async (code, params, text) => {
  failWith(code);
  await expect(create({ params })).rejects.toBeDefined();
  expect(toast).toHaveBeenCalledWith(text);
});
