/*
 * Plays card payments to their end and checks that the coin is bought once at most, whatever
 * happens to the request that registers the purchase. `pay` charges a card and notes the payment,
 * `see` follows it as the running app does, and `find` follows what the device has stored, as a
 * later run or a second tab would. `registrations` counts the requests sent while its callback
 * runs, so faults have to be set before the following begins. The app and the sandbox live on one
 * fast fake clock, and each test gets a new user.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { filter, firstValueFrom, from, switchMap, throwError } from 'rxjs';
import { endUserRequests } from '@/core/account/signedInUser';
import { seePurchaseThrough } from '@/features/buy-sell/buy/registeredPurchase';
import { type CardPayment, type NamedPayment, notePayment, paymentsOf } from '@/features/cards';
import { followCharge } from '@/features/cards/payment/charge';
import { beginPayment } from '@/features/cards/payment/storedPayments';
import { digestOf } from '@/lib/common/digest';
import { MINUTE, SECOND } from '@/lib/common/durations';
import { ErrorGenerate, NOT_SENT } from '@/lib/common/failure';
import { HOST_PATHS } from '@/lib/common/wireHosts';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { chargeCard } from '@/lib/trade/cards';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { PAID_PURCHASE_PATHS } from '@/lib/trade/wireOneStep';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { callsDuring, type SandboxUser, useSandbox } from './sandboxApp';

jest.mock('@/platform/cardEncryptor', () => ({}));

const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: 'key' });
/**
 * Faults are tied to this path, so they hit registrations and leave the charge and the history
 * alone.
 */
const REGISTER = { method: 'POST', path: `${HOST_PATHS.balanceApiHost[0]}/v2${PAID_PURCHASE_PATHS.register}` };

let sandbox: Sandbox;
let user: SandboxUser;
let pump: NodeJS.Timeout;
/** Milliseconds that the shared clock goes on in two of the machine's. */
let pace: number;
beforeAll(async () => {
  // The real function has to be taken before the timers are faked. A pump on the fake one would
  // wait for a clock that only the pump itself moves.
  const runFast = setInterval;
  // The app and the exchange share a clock that runs faster.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'clearImmediate', 'queueMicrotask', 'performance'] });
  // `pace` is read at each beat, so a test can change the speed while it runs: 100 makes time
  // about 50 times as fast, 1000 about 500 times.
  pump = runFast(() => jest.advanceTimersByTime(pace), 2);
  sandbox = await startSandbox({ port: 0, quiet: true });
});
beforeEach(async () => {
  // Some tests raise the pace, and it would otherwise stay raised for the next.
  pace = 100;
  // A purchase that is registered twice is bought twice here, from the dollars of the balance.
  user = await useSandbox(sandbox, { USD: '1000' });
  await command(sandbox, 'secondRegistrations', { account: user.email });
});
// Some tests leave a follower running, whose requests would reach into the next test.
afterEach(() => endUserRequests());
afterAll(async () => {
  // The pump stops first, because it advances fake timers that are gone after the next line.
  clearInterval(pump);
  jest.useRealTimers();
  await sandbox.close();
});

/**
 * This timeout is a fake one, so `ms` counts on the shared clock: ten minutes take 6000 beats of 2
 * ms at a pace of 100, which is about 12 seconds.
 */
const pass = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Pays 100 dollars by card for a coin. The card takes 3 seconds, or ten minutes where its `end` is "waits". */
async function pay(end = 'succeeds', begun?: CardPayment): Promise<NamedPayment> {
  const { id: card_id } = await command(sandbox, 'cards', { account: user.email, processor: 'CHECKOUT' });
  // How the payment ends has to be set before the card is charged.
  await command(sandbox, 'cardPayments', { account: user.email, end });
  const encrypted_data = digestOf(JSON.stringify({ cvv: '123' }));
  // `begun` lets a test charge a payment that was begun long before, with the age that this gives
  // it.
  const payment = begun ?? (await beginPayment({ userId: user.userId, amount: '100', coin: 'BTC' }));
  const order = { public_key_id: 'k', card_id, encrypted_data, amount: '100', currency: 'USD' } as const;
  const { id } = await firstValueFrom(chargeCard(order));
  // At this pace the ten minutes of the card pass in 600 beats, a little over a second.
  if (end === 'waits') pace = 1000;
  return { ...(await notePayment(payment, { id })), id };
}
const cardOf = async (payment: NamedPayment): Promise<boolean> => {
  // A charge passes through other states first, and only these two settle it. Taking the first of
  // them also ends the subscription.
  const ends = followCharge(payment, true).pipe(filter(({ state }) => state === 'paid' || state === 'failed'));
  return (await firstValueFrom(ends)).state === 'paid';
};
/** Follows a purchase to its end. With `waits`, the user waits until the card has paid; else they have left at once. */
const see = async (payment: NamedPayment, waits = false, service = api) => {
  const card = cardOf(payment);
  if (waits) await card;
  return seePurchaseThrough(service, payment, card);
};
/** Follows a payment that an earlier run of the app has left, or that another tab follows, too. */
const find = async ({ since, id }: NamedPayment) => {
  // `since` tells the payments of a user apart. What follows works with the stored entry and not
  // with the test's object, so it knows no more than the device has kept.
  const stored = (await paymentsOf(user.userId)).find((payment) => payment.since === since);
  if (!stored) throw new Error('The payment has left no trace');
  return seePurchaseThrough(api, { ...stored, id }, cardOf({ ...stored, id }), true);
};
const purchases = () => firstValueFrom(api.getBuyCryptoOrderHistory());
const registrations = async (run: () => Promise<unknown>) => (await callsDuring(sandbox, run)).buycrypto ?? 0;

/**
 * A refusal is an answer, so the app knows that nothing was bought and may register again. After a
 * lost answer or a 502 it can't tell whether the request has arrived, so it must not send a second
 * one.
 */
const refusal = { kind: 'refuse', code: -1 };
const lost = { kind: 'lose' };
const never = { kind: 'status', status: 502 };
async function fail(...faults: object[]): Promise<void> {
  // Each fault holds for one request, and they are set one after another, so the first one given
  // meets the first registration.
  for (const fault of faults) await command(sandbox, 'faults', { ...REGISTER, times: 1, ...fault });
}

describe.each([
  ['waits for the card', true],
  ['has left the payment', false],
])('whoever %s', (_, waits) => {
  // Each row has the faults in order, the end that the app reports and the number of registrations
  // sent. With a refusal and then a 502, the second request gets no clear answer, so there is no
  // third and the end is "unknown" after 2. Three refusals use up the attempts and end in
  // "failed".
  it.each([
    ['is taken', [], 'bought', 1],
    ['arrives, and its answer is lost', [lost], 'bought', 1],
    ['arrives, and its answer times out', [{ kind: 'timeOut' }], 'bought', 1],
    ['never arrives', [never], 'unknown', 1],
    ['is refused', [refusal], 'bought', 2],
    ['is refused again', [refusal, refusal], 'bought', 3],
    ['is refused, and then gets no answer', [refusal, lost], 'bought', 2],
    ['is refused, and then never arrives', [refusal, never], 'unknown', 2],
    ['is always refused', [refusal, refusal, refusal], 'failed', 3],
  ])('buys once at most when the registration %s', async (_, faults, state, times) => {
    const payment = await pay();
    await fail(...faults);
    let end: unknown;
    const sent = await registrations(async () => {
      end = await see(payment, waits);
    });
    const bought = await purchases();
    expect({ end, sent }).toMatchObject({ end: { state }, sent: times });
    // "unknown" means that the app can't tell. In these rows the request never arrived, so the
    // history has no purchase either.
    expect(bought).toHaveLength(state === 'bought' ? 1 : 0);
    if (state === 'bought') expect(end).toMatchObject({ amount: bought[0]?.buy_amount });
  });
});

it('the coin is bought when the card pays, although the phone sleeps', async () => {
  const payment = await pay('waits');
  void see(payment);
  // The registration has to be at the exchange before the requests end, for from then on only the
  // exchange can complete the purchase.
  while ((await purchases()).length === 0) await pass(SECOND);
  endUserRequests();
  await pass(10 * MINUTE);
  expect(await purchases()).toMatchObject([{ status: 'success' }]);
  expect(await registrations(async () => expect(await find(payment)).toMatchObject({ state: 'bought' }))).toBe(0);
});

it('a payment that fails stands in the history, and is registered once', async () => {
  const payment = await pay('refused');
  await fail(lost);
  // When the card fails there is no outcome to report, hence undefined, although the registration
  // had arrived and stands in the history as failed.
  expect(await registrations(async () => expect(await see(payment, true)).toBeUndefined())).toBe(1);
  expect(await purchases()).toMatchObject([{ status: 'fail' }]);
});

it('a device that was offline has sent nothing: the coin is bought once it is back', async () => {
  const payment = await pay();
  pace = 1000;
  // This error says that the request never left the device, so sending it again can't buy twice.
  const offline = () => throwError(() => ErrorGenerate.generateError(NOT_SENT, 'offline'));
  const fiatBuyCrypto = jest.fn(api.fiatBuyCrypto);
  // Four failures are more than the three refusals that end a purchase, so being offline must not
  // count as an attempt. After them the mock falls back to the real call.
  for (let time = 0; time < 4; time += 1) {
    fiatBuyCrypto.mockImplementationOnce(() => from(pass(MINUTE)).pipe(switchMap(offline)));
  }
  expect(await see(payment, true, { ...api, fiatBuyCrypto })).toMatchObject({ state: 'bought' });
  expect(await purchases()).toHaveLength(1);
});

it('of two tabs that follow a payment in the same moment, one registers it', async () => {
  const payment = await pay();
  const ends = () => Promise.all([see(payment), find(payment), find(payment)]);
  expect(
    await registrations(async () =>
      expect(new Set((await ends()).map((end) => end?.state))).toEqual(new Set(['bought'])),
    ),
  ).toBe(1);
  expect(await purchases()).toHaveLength(1);
});

// Each row has the fault, how long the app stays closed, the end found later and the registrations
// sent then. If nothing was sent, the purchase is registered on return, but after 16 minutes it is
// given up as failed. Once something was sent, it isn't sent again, and the history decides
// between "bought" and "unknown".
it.each([
  ['before it was registered', undefined, 0, 'bought', 1],
  ['before the answer came', lost, 0, 'bought', 0],
  ['before the registration arrived', never, 0, 'unknown', 0],
  ['for long, before it was registered', undefined, 16 * MINUTE, 'failed', 0],
  ['for long, before the answer came', lost, 16 * MINUTE, 'bought', 0],
  ['for long, before the registration arrived', never, 16 * MINUTE, 'unknown', 0],
])('whoever closes the app %s finds the truth', async (_, fault, closedFor, state, times) => {
  const payment = await pay('waits');
  if (fault) {
    await fail(fault);
    const sent = await registrations(async () => {
      void see(payment);
      // `sentAt` in the storage shows that the registration is on its way. The further second lets
      // it reach the exchange before the requests are ended.
      while (!(await paymentsOf(user.userId)).some(({ sentAt }) => sentAt)) await pass(SECOND);
      await pass(SECOND);
      endUserRequests();
    });
    expect(sent).toBe(1);
  }
  await pass(closedFor);
  expect(await registrations(async () => expect(await find(payment)).toMatchObject({ state }))).toBe(times);
  expect(await purchases()).toHaveLength(state === 'bought' ? 1 : 0);
});

it('of two tabs one doesn’t buy what the other says isn’t bought', async () => {
  pace = 1000;
  const begun = await beginPayment({ userId: user.userId, amount: '100', coin: 'BTC' });
  await pass(16 * MINUTE);
  const payment = await pay('succeeds', begun);
  const [waiting, late] = await Promise.all([see(payment, true), find(payment)]);
  // Either end is allowed here, because the payment is already 16 minutes old when the card is
  // charged. What matters is that both tabs say the same and that the history agrees.
  expect(late?.state).toBe(waiting?.state);
  expect(await purchases()).toHaveLength(late?.state === 'bought' ? 1 : 0);
});

it('what the history has isn’t registered again, whatever the device knows of it', async () => {
  const payment = await pay();
  await see(payment);
  // Takes away what the device knew of the registration, so that only the history can show that
  // the coin was bought.
  await notePayment(payment, { sentAt: undefined, purchaseId: undefined });
  expect(await registrations(async () => expect(await find(payment)).toMatchObject({ state: 'bought' }))).toBe(0);
});

it('a payment that was given up buys nothing, whoever follows it', async () => {
  const payment = await pay();
  // A payment without its coin counts as given up, and each follower has to respect that, also one
  // that began with the complete object.
  await notePayment(payment, { coin: undefined });
  const ends = () => Promise.all([see(payment), see(payment, true), find(payment)]);
  const failed = { state: 'failed' };
  expect(await registrations(async () => expect(await ends()).toEqual([failed, failed, failed]))).toBe(0);
});

it('of two equal payments within a minute each gets its own purchase', async () => {
  const [first, second] = [await pay('waits'), await pay('waits')];
  // With both answers lost, the app has to find its purchases in the history, where the two look
  // alike. Each payment must take a different one.
  await fail(lost, lost);
  expect(await Promise.all([see(first), see(second)])).toMatchObject([{ state: 'bought' }, { state: 'bought' }]);
  const names = (await paymentsOf(user.userId)).map(({ purchaseId }: CardPayment) => purchaseId);
  expect(new Set(names)).toEqual(new Set((await purchases()).map(({ order_id }) => order_id)));
  expect(names).toHaveLength(2);
});

it('a device whose storage is full registers nothing twice either', async () => {
  const payment = await pay();
  const write = jest.mocked(AsyncStorage.setItem);
  // Kept so that the mock can store again below. The rejection holds for each write until then.
  const store = write.getMockImplementation();
  write.mockRejectedValue(new Error('full'));
  await fail(never);
  const sent = await registrations(async () => {
    expect(await see(payment)).toEqual({ state: 'unknown' });
    // The note that a registration was sent couldn't be written, and still the second follower
    // must not send another.
    expect(await find(payment)).toEqual({ state: 'unknown' });
  });
  write.mockImplementation(store);
  expect(sent).toBe(1);
  // The payment is stored as soon as there is room.
  await notePayment(payment);
  expect(await AsyncStorage.getItem('key_hidden_card_payments')).toContain('sentAt');
});
