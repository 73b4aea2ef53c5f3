/*
 * Tests recurring buys while the exchange's clock runs ahead of the phone's. Each move of that
 * clock is followed by a new measurement of the server's time, from which the app predicts the
 * next buy. The other tests cover one-off buys, whose end the app has to ask for, and whether
 * stopped bots may run again. The tests share one user and one balance, so the last one, which
 * spends the money, has to stay last.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { nextTradeOf } from '@/lib/bot-trading/nextTrade';
import { checkDCAOrderRestore } from '@/lib/bot-trading/recurringBuy/checkDCAOrderRestore';
import { $st } from '@/lib/bot-trading/testing';
import { checkTWAPOrderRestore } from '@/lib/bot-trading/twap/checkTWAPOrderRestore';
import { HOUR, MINUTE } from '@/lib/common/durations';
import { measureServerTime, now } from '@/lib/common/serverTime';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { CopyBotApi } from '@/lib/trade/api/CopyBotApi';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { type SandboxUser, useSandbox } from './sandboxApp';

const { enhanced_aip } = ExchangeOrderType;
const api = createTradeAPI({ market: ExchangeID.VURUDUZ2, cloudKeyId: 'key' });
let sandbox: Sandbox;
let user: SandboxUser;

const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);

beforeAll(async () => {
  sandbox = await startSandbox({ quiet: true });
  user = await useSandbox(sandbox, { USDT: '1000' });
  SymbolDataProvider.spot.start();
  await answer(SymbolDataProvider.spot.find('BTC/USDT'));
});
afterAll(() => {
  SymbolDataProvider.stop();
  return sandbox.close();
});

/** Moves the exchange's clock on, which leaves the phone's behind. */
async function pass(ms: number): Promise<void> {
  await command(sandbox, 'clock', { advanceMs: ms });
  // Without a new measurement now() would still tell the time before the move, and the predictions
  // would be off by ms.
  await answer(measureServerTime());
}

/**
 * Creates a bot that buys BTC for 20 USDT at an interval of 3600. The second that passes
 * afterwards lets its first buy happen, which the history lists as 'plan'.
 */
async function start(): Promise<string> {
  const coin = { base: 'BTC', interval: '3600', per_volume: '20' };
  const plan = { quote: 'USDT', quote_total_investment: '0', trigger_time: 0, enable_staking: false };
  const bot = { type: enhanced_aip, ...plan, portfolio: [coin] };
  const { orderId } = await answer(api.createOrderObservable({ bot }));
  await pass(1000);
  return orderId;
}

test('a phone whose clock is wrong tells the very time of the next buy, also after a pause and with a new period', async () => {
  const orderId = await start();
  const bot = async () => (await answer(api.getQueryGridBasicInfoObservable(orderId, enhanced_aip))).gridOrder;
  const lastBuy = async () => (await answer(CopyBotApi.queryEnhancedAipHistory(orderId))).items[0]?.create_time;
  // Predicts the next buy, moves the clock to one second after it and expects the newest buy to
  // bear exactly the predicted time.
  const expectNext = async () => {
    const next = nextTradeOf((await bot()) as OrderOf<'enhanced_aip'>, now());
    await pass(Number(next) - now() + 1000);
    expect(await lastBuy()).toBe(next);
  };
  await expectNext();
  await answer(api.setGridPause(orderId, enhanced_aip));
  // Longer than three periods and not a whole number of them, so the time after the pause can't be
  // right by mere repetition of the old one.
  await pass(3 * HOUR + 20 * MINUTE);
  await answer(api.setGridResume(orderId, enhanced_aip));
  await pass(1000);
  await expectNext();
  // The new interval is a sixth of the former, and the prediction has to follow it at once.
  await answer(api.adjustEnhancedAipParams({ qv_order_id: orderId, base: 'BTC', interval: 600 }));
  await expectNext();
  await answer(CopyBotApi.cbEnhancedAipAdjustParam({ qv_order_id: orderId, base: 'BTC', per_volume: '25.5' }));
  // The newest change comes first, so the amount stands above the interval.
  expect((await answer(api.queryEnhancedAipAdjustRecord({ qv_order_id: orderId })))?.results).toMatchObject([
    { per_volume: '25.5' },
    { interval: 600 },
  ]);
});

test.each([
  ['success', true],
  ['error', false],
])('a one-off buy that ends with "%s" is told so, whatever happens to the questions', async (end, isBought) => {
  const orderId = await start();
  await command(sandbox, 'transfers', { account: user.email, end });
  const buy = await answer(CopyBotApi.cbOrdersEnhancedAipTransfer(orderId, '30'));
  const path = '/kol-apis/tapi/v1/enhanced_aip/transfer_info';
  // Refuses the first question about the transfer. The app has to ask again instead of taking the
  // refusal for a failed buy.
  await command(sandbox, 'faults', { method: 'GET', path, kind: 'refuse', code: -1, times: 1 });
  // Resolves only when the transfer has ended, with true if the coins were bought.
  expect(await answer(CopyBotApi.transferEnd(buy))).toBe(isBought);
  const { items } = await answer(CopyBotApi.queryEnhancedAipHistory(orderId));
  // A buy that succeeds stands above the bot's first one; after an error only the first one is
  // there.
  expect(items.map(({ type }) => type)).toEqual(isBought ? ['invest', 'plan'] : ['plan']);
});

test('the stopped bots of the older kinds may run again once there is money for them', async () => {
  // Has the sandbox make a bot of the given kind that has already failed, and reads it the way the
  // app does.
  const stopped = async (type: 'aip' | 'twap') => {
    const made = await command(sandbox, 'bots', { account: user.email, type, failed: 1, symbols: ['BTC/USDT'] });
    const [id] = made.failed;
    return (await answer(api.getQueryGridBasicInfoObservable(id, type))).gridOrder;
  };
  const [aip, twap] = [(await stopped('aip')) as OrderOf<'aip'>, (await stopped('twap')) as OrderOf<'twap'>];
  // Runs both checks anew at each call, so the same two bots can be judged before and after the
  // money is spent.
  const checks = async () => [
    await answer(checkDCAOrderRestore(aip, api, $st)),
    await answer(checkTWAPOrderRestore(twap, api, $st)),
  ];
  expect(await checks()).toEqual([{ result: true }, { result: true }]);
  expect(await answer(api.recoverGridOrder(aip.id))).toBe(true);

  // Spends USDT on BTC, so that too little is left for either bot.
  const marketParam = { base: 'BTC', quote: 'USDT', type: 'market', side: 'buy', spending: '2600' } as const;
  await answer(api.createOrderObservable({ marketParam }));
  // The bots are unchanged; only the balance differs, and each check gives a reason of its own.
  expect(await checks()).toEqual([
    { result: false, msg: 'aip_balance_not_enough_to_spend_a_week' },
    { result: false, msg: 'trade_error_balance_not_enough' },
  ]);
});
