import { EMPTY, firstValueFrom, from, NEVER, of, Subject, switchMap, throwError } from 'rxjs';
import { seePurchaseThrough } from '@/features/buy-sell/buy/registeredPurchase';
import { type NamedPayment, notePayment, paymentsOf } from '@/features/cards';
import { beginPayment } from '@/features/cards/payment/storedPayments';
import { digestOf } from '@/lib/common/digest';
import { MINUTE } from '@/lib/common/durations';
import { ErrorGenerate, NOT_SENT } from '@/lib/common/failure';
import { measureServerTime } from '@/lib/common/serverTime';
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
const REGISTER = { method: 'POST', path: `${HOST_PATHS.balanceApiHost[0]}/v2${PAID_PURCHASE_PATHS.register}` };

let sandbox: Sandbox;
let user: SandboxUser;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
beforeEach(async () => {
  // Whatever is registered twice is bought twice.
  user = await useSandbox(sandbox, { USD: '1000' });
  await command(sandbox, 'secondRegistrations', { account: user.email });
});
afterAll(() => sandbox.close());

/** Dollars by card, on their way. */
async function pay(amount = '100'): Promise<NamedPayment> {
  const { id: card_id } = await command(sandbox, 'cards', { account: user.email, processor: 'CHECKOUT' });
  const encrypted_data = digestOf(JSON.stringify({ cvv: '123' }));
  const payment = await beginPayment({ userId: user.userId, amount, coin: 'BTC' });
  const { id } = await firstValueFrom(
    chargeCard({ public_key_id: 'k', card_id, encrypted_data, amount, currency: 'USD' }),
  );
  return { ...(await notePayment(payment, { id })), id };
}
async function pass(advanceMs: number): Promise<void> {
  await command(sandbox, 'clock', { advanceMs });
  await firstValueFrom(measureServerTime());
}
const arrive = () => pass(5000);
const purchases = () => firstValueFrom(api.getBuyCryptoOrderHistory());
const stored = async ({ since }: NamedPayment) =>
  (await paymentsOf(user.userId)).find((payment) => payment.since === since);

const refusal = { kind: 'refuse', code: -1 };
const lost = { kind: 'lose' };
const never = { kind: 'status', status: 502 };
const fail = (fault: object) => command(sandbox, 'faults', { ...REGISTER, times: 1, ...fault });

it.each([
  ['is taken', [], 1],
  ['is refused at first', [refusal], 2],
  ['gets no answer', [lost], 1],
  ['times out', [{ kind: 'timeOut' }], 1],
  ['never arrives', [never], 2],
  ['is refused, and then gets no answer', [refusal, lost], 2],
])('a coin is bought once when its registration %s', async (_, faults, times) => {
  const payment = await pay();
  for (const fault of faults) await fail(fault);
  const calls = await callsDuring(sandbox, async () => {
    const whenPaid = new Subject<void>();
    const end = firstValueFrom(seePurchaseThrough(api, payment, whenPaid));
    await arrive();
    whenPaid.next();
    const told = await end;
    const [purchase, ...more] = await purchases();
    expect(more).toEqual([]);
    expect(told).toMatchObject({ status: 'success', amount: purchase?.buy_amount });
  });
  expect(calls.buycrypto).toBe(times);
});

it('what is refused twice, and isn’t in the history, wasn’t bought', async () => {
  const payment = await pay();
  for (const fault of [refusal, refusal]) await fail(fault);
  expect(await firstValueFrom(seePurchaseThrough(api, payment, of(undefined)))).toEqual({ status: 'fail' });
  expect(await purchases()).toEqual([]);
});

it('a device that was offline twice refuses nothing: the coin is bought', async () => {
  const payment = await pay();
  const offline = () => throwError(() => ErrorGenerate.generateError(NOT_SENT, 'offline'));
  const fiatBuyCrypto = jest.fn(api.fiatBuyCrypto);
  for (let time = 0; time < 2; time += 1) {
    fiatBuyCrypto.mockImplementationOnce(() => from(arrive()).pipe(switchMap(offline)));
  }
  const end = seePurchaseThrough({ ...api, fiatBuyCrypto }, payment, of(undefined));
  expect(await firstValueFrom(end)).toMatchObject({ status: 'success' });
  expect(await purchases()).toHaveLength(1);
});

/** The app sends the registration, and is closed. */
async function registerAndClose(payment: NamedPayment, fault?: object): Promise<void> {
  if (fault) await fail(fault);
  const closed = { ...api, getBuyCryptoOrderHistory: () => NEVER, getFiatBuyCryptoStatus: () => NEVER };
  const { buycrypto } = await callsDuring(sandbox, async () => {
    seePurchaseThrough(closed, payment, of(undefined)).subscribe();
    while (!(await stored(payment))?.sentAt) await arrive();
    // Whether it was answered is known.
    while (!fault && !(await stored(payment))?.purchaseId) await arrive();
    await pass(6000);
  });
  expect(buycrypto).toBe(1);
}

it.each<[string, { kind?: string } | undefined, number, number, string]>([
  ['before its registration', undefined, 0, 1, 'success'],
  ['with its purchase known', {}, 0, 0, 'success'],
  ['before the answer', lost, 0, 0, 'success'],
  ['before it arrived', never, 0, 1, 'success'],
  ['for long, before its registration', undefined, 16 * MINUTE, 0, 'fail'],
  ['for long, with its purchase known', {}, 16 * MINUTE, 0, 'success'],
  ['for long, before the answer', lost, 16 * MINUTE, 0, 'success'],
  ['for long, before it arrived', never, 16 * MINUTE, 0, 'fail'],
])(
  'a purchase whose app was closed %s isn’t made twice, nor later than people expect',
  async (_, fault, closedFor, registrations, status) => {
    const payment = await pay();
    if (fault) await registerAndClose(payment, 'kind' in fault ? fault : undefined);
    await pass(closedFor);
    const calls = await callsDuring(sandbox, async () => {
      const left = (await stored(payment)) ?? payment;
      const end = await firstValueFrom(seePurchaseThrough(api, { ...left, id: payment.id }, of(undefined)));
      expect(end.status).toBe(status);
    });
    expect(calls.buycrypto ?? 0).toBe(registrations);
    expect(await purchases()).toHaveLength(status === 'success' ? 1 : 0);
  },
);

it('of two equal payments within a minute each gets its own purchase', async () => {
  const [first, second] = [await pay(), await pay()];
  await registerAndClose(first, never);
  await registerAndClose(second, lost);
  const [own] = await purchases();
  const ends = [first, second].map((payment) => firstValueFrom(seePurchaseThrough(api, payment, of(undefined))));
  expect(await Promise.all(ends)).toMatchObject([{ status: 'success' }, { status: 'success' }]);
  expect(await purchases()).toHaveLength(2);
  expect((await stored(second))?.purchaseId).toBe(own?.order_id);
  expect((await stored(first))?.purchaseId).not.toBe(own?.order_id);
});

it.each([
  ['within minutes', 10, 'success', 1],
  ['much later', 60, 'fail', 0],
])('no purchase is registered before its card has paid: %s', async (_, minutes, status, count) => {
  await command(sandbox, 'cardPayments', { account: user.email, end: 'waits' });
  const payment = await pay();
  const whenPaid = new Subject<void>();
  const end = firstValueFrom(seePurchaseThrough(api, payment, whenPaid));
  await pass(MINUTE);
  expect(await purchases()).toEqual([]);
  await pass(minutes * MINUTE);
  whenPaid.next();
  expect((await end).status).toBe(status);
  expect(await purchases()).toHaveLength(count);
});

it('a purchase whose card was refused stands in the history', async () => {
  await command(sandbox, 'cardPayments', { account: user.email, end: 'refused' });
  const payment = await pay();
  await arrive();
  expect(await firstValueFrom(seePurchaseThrough(api, payment, EMPTY), { defaultValue: 'none' })).toBe('none');
  expect(await purchases()).toMatchObject([{ status: 'fail' }]);
});

it('dollars that people have spent by hand meanwhile buy nothing more', async () => {
  user = await useSandbox(sandbox);
  const payment = await pay();
  await arrive();
  const byHand = { buy_coin: 'BTC', buy_amount: '0.001', buy_price: '66000', fiat_amount: '97.5' };
  await firstValueFrom(api.buyCrypto({ ...byHand, channel: 'BALANCE', channel_fee: '0.005' }));
  expect(await firstValueFrom(seePurchaseThrough(api, payment, of(undefined)))).toMatchObject({ status: 'fail' });
});
