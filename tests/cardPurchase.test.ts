import { firstValueFrom, NEVER, of, Subject } from 'rxjs';
import { seePurchaseThrough } from '@/features/buy-sell/buy/registeredPurchase';
import { digestOf } from '@/lib/common/digest';
import { measureServerTime, now } from '@/lib/common/serverTime';
import { HOST_PATHS } from '@/lib/common/wireHosts';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { chargeCard } from '@/lib/trade/cards';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { PAID_PURCHASE_PATHS } from '@/lib/trade/wireOneStep';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { callsDuring, type SandboxUser, useSandbox } from './sandboxApp';

const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: 'key' });
const REGISTER = { method: 'POST', path: `${HOST_PATHS.balanceApiHost[0]}/v2${PAID_PURCHASE_PATHS.register}` };

let sandbox: Sandbox;
let user: SandboxUser;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
});
beforeEach(async () => {
  user = await useSandbox(sandbox);
});
afterAll(() => sandbox.close());

/** Dollars by card. */
async function pay(amount = '100') {
  const { id: card_id } = await command(sandbox, 'cards', { account: user.email, processor: 'CHECKOUT' });
  const encrypted_data = digestOf(JSON.stringify({ cvv: '123' }));
  const order = { public_key_id: 'k', card_id, encrypted_data, amount, currency: 'USD' } as const;
  const { id } = await firstValueFrom(chargeCard(order));
  return { id, since: now(), coin: 'BTC' };
}
const arrive = () => command(sandbox, 'clock', { advanceMs: 5000 });
const purchases = () => firstValueFrom(api.getBuyCryptoOrderHistory());

const refusal = { kind: 'refuse', code: -1 };

it.each([
  ['is taken', [], 1],
  ['is refused at first', [refusal], 2],
  ['gets no answer', [{ kind: 'lose' }], 1],
  ['times out', [{ kind: 'timeOut' }], 1],
  ['never arrives', [{ kind: 'status', status: 502 }], 2],
  ['is refused, and then gets no answer', [refusal, { kind: 'lose' }], 2],
])('a coin is bought once when its registration %s', async (_, faults, times) => {
  const payment = await pay();
  for (const fault of faults) await command(sandbox, 'faults', { ...REGISTER, times: 1, ...fault });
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

it('two refusals don’t mean that nothing was bought', async () => {
  const payment = await pay();
  await command(sandbox, 'faults', { ...REGISTER, times: 2, ...refusal });
  const whenPaid = new Subject<void>();
  const end = firstValueFrom(seePurchaseThrough(api, payment, whenPaid));
  whenPaid.next();
  expect(await end).toBeUndefined();
});

it('after a restart each of two payments is told its own purchase', async () => {
  const payments = [];
  for (const amount of ['100', '40']) {
    const payment = await pay(amount);
    await firstValueFrom(api.fiatBuyCrypto({ deposit_order_id: payment.id, coin: 'BTC', channel: 'checkout' }));
    payments.push(payment);
    await command(sandbox, 'clock', { advanceMs: 120_000 });
    await firstValueFrom(measureServerTime());
  }
  const ends = payments.map((payment) => firstValueFrom(seePurchaseThrough(api, payment, of(undefined))));
  const bought = (await purchases()).map(({ buy_amount }) => buy_amount);
  expect((await Promise.all(ends)).map((end) => end?.amount)).toEqual(bought.reverse());
});

it('the service buys the coin also when the app is gone before the dollars are there', async () => {
  const payment = await pay();
  const calls = await callsDuring(sandbox, async () => {
    seePurchaseThrough(api, payment, NEVER).subscribe().unsubscribe();
    while ((await purchases()).length === 0);
  });
  expect(calls.buycrypto).toBe(1);
  await arrive();
  expect(await purchases()).toMatchObject([{ status: 'success' }]);
});
