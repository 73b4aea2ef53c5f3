/*
 * Takes portfolio bots through their life on a sandbox exchange: creation, trading, a change of
 * coins, money in and out, new rules and the end. After the steps that move money, the profit that
 * the app computes from its record and the prices is compared with the one that follows from the
 * exchange's balances. Both sides must see the same prices, so these are kept in one object that
 * is changed together with the sandbox. Trades happen as the sandbox's clock is moved on.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { coinsOfOrder, type SRCoinEntry, symbolOfCoin } from '@/lib/bot-trading/rebalance/portfolio';
import { SmartRebalanceProcessor } from '@/lib/bot-trading/rebalance/SmartRebalanceProcessor';
import { $st } from '@/lib/bot-trading/testing';
import { SymbolDataProvider } from '@/lib/quotation/SymbolDataProvider';
import { createTradeAPI } from '@/lib/trade/api/TradeAPI';
import { atPrices, profitOf } from '@/lib/trade/profit/orderProfit';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { type Sandbox, startSandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { useSandbox } from './sandboxApp';

const market = ExchangeID.VURUDUZ2;
const api = createTradeAPI({ market, cloudKeyId: 'key' });
/**
 * Changes during the tests: hold writes here and tickers reads from here.
 */
const prices = { BTC: 50_000, ETH: 2500, SOL: 100, LTC: 80, XRP: 0.5 };

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox({ port: 0, quiet: true });
  await useSandbox(sandbox, { USDT: '10000' });
  SymbolDataProvider.spot.start();
  // Waits until the symbols are loaded, because symbolOfCoin is used after the provider has
  // stopped.
  await answer(SymbolDataProvider.spot.find('BTC/USDT'));
  SymbolDataProvider.stop();
  for (const coin of Object.keys(prices) as (keyof typeof prices)[]) await hold(coin, prices[coin]);
});
afterAll(() => sandbox.close());

const answer = <T>(call: Observable<T>): Promise<T> => firstValueFrom(call);
const wait = (seconds = 5) => command(sandbox, 'clock', { advanceMs: seconds * 1000 });
/**
 * Sets a price on both sides. If only one of them changed, the two profits would drift apart.
 */
async function hold(coin: keyof typeof prices, price: number) {
  prices[coin] = price;
  await command(sandbox, 'prices', { symbol: `${coin}/USDT`, price: String(price) });
}

/**
 * Built anew at each call, so it has the latest held prices. A key looks like the market followed
 * by /BTC/USDT.
 */
const tickers = () =>
  new Map(
    Object.entries(prices).map(([base, latest]) => [
      `${market}/${base}/USDT`,
      { symbol: `${base}/USDT`, base, quote: 'USDT', exchange: market, latest },
    ]),
  );

/**
 * Goes the way of the app's form: the entries become user parameters, these become a request, and
 * the request is sent. The bot gets 4000 of the 10000 USDT and rebalances at a threshold of 0.02.
 */
async function create(coins: SRCoinEntry[]): Promise<string> {
  const params = SmartRebalanceProcessor.userParams(
    {
      subType: 'multi_coins',
      amount: { moved: 'text', text: '4000', slider: 0 },
      balance: '10000',
      rebalanceEnable: true,
      rebalanceMode: 'threshold',
      rebalance_param: '0.02',
    },
    coins,
  );
  const bot = SmartRebalanceProcessor.getCreateOrderRequest(params, $st);
  return (await answer(api.createOrderObservable({ bot }))).orderId;
}

const coinsFrom = (shares: Record<string, string>): SRCoinEntry[] =>
  Object.entries(shares).map(([base, percent], index) => ({ index, symbol: symbolOfCoin(base), percent }));

const orderOf = async (orderId: string) => {
  const { gridOrder } = await answer(api.getQueryGridBasicInfoObservable(orderId, ExchangeOrderType.SR));
  // Also narrows the type, which makes exchangeSROrder available to the callers.
  if (gridOrder?.orderType !== ExchangeOrderType.SR) throw new Error('The bot is gone');
  return gridOrder;
};

/**
 * Expects the app and the exchange to tell the same profit of a portfolio. The app values it by its record and the
 * prices, the exchange by the coins in the bot's account. Once the bot has ended, money that its owner took out before
 * counts, too.
 */
async function expectSameProfit(orderId: string): Promise<number> {
  const order = await orderOf(orderId);
  const { totalProfit } = profitOf(atPrices(order, tickers()));
  // A running bot's withdrawn profit is left out; it is added only once the bot has ended.
  const taken = order.isRunning ? 0 : order.exchangeSROrder.profitWithdrawn;
  const { sequence } = await answer(api.queryGridProBalanceSequence(ExchangeOrderType.SR, orderId));
  // The exchange's profit is the last balance less the last investment, so deposits and
  // withdrawals don't count as gains.
  const last = sequence.at(-1);
  expect(totalProfit).toBeCloseTo(Number(last?.balance) - Number(last?.investment) + taken, 6);
  return totalProfit ?? Number.NaN;
}

it('a basket is made, trades, changes a coin and ends, and the app knows at each step what it has', async () => {
  // Four equal shares of 4000 USDT, so 1000 each; USDT itself is one of them and needs no trade.
  const orderId = await create(coinsFrom({ BTC: '0.25', ETH: '0.25', SOL: '0.25', USDT: '0.25' }));
  await wait();
  expect(await orderOf(orderId)).toMatchObject({ isRunning: true, innerStatus: 'running' });
  await expectSameProfit(orderId);

  // The 1000 USDT in SOL become 1300, or 30.2 % of 4300. That is over 5 points above the share of
  // 25 %, far beyond the threshold of 2.
  await hold('SOL', 130);
  // The rise brings 300 USDT; the room down to 290 is for what trading costs.
  expect(await expectSameProfit(orderId)).toBeGreaterThan(290);
  const query = { orderType: ExchangeOrderType.SR, orderId, quote: 'USDT' };
  const { records } = await answer(api.querySROrderRecords(query));
  // The newest record comes first: the sale of SOL into the others, and below it the purchases
  // that made the basket.
  expect(records.map(({ type, detail }) => [type, ...detail.map(({ side, base }) => `${side} ${base}`)])).toEqual([
    ['rebalance', 'sell SOL', 'buy BTC', 'buy ETH'],
    ['rebalance', 'buy BTC', 'buy ETH', 'buy SOL'],
  ]);

  // Leaves out the third coin, SOL, whose place and share XRP takes.
  const [btc, eth, , usdt] = coinsOfOrder(await orderOf(orderId)) as SRCoinEntry[];
  const xrp = { percent: '0.25', symbol: symbolOfCoin('XRP') };
  const shares = [btc, eth, xrp, usdt].map((coin) => ({
    base: coin?.symbol?.base ?? '',
    percent: coin?.percent ?? '',
  }));
  await answer(api.smartRebalanceUpdatePortfolio(orderId, shares, true));
  await wait();
  const changed = await orderOf(orderId);
  expect(coinsOfOrder(changed).map(({ symbol }) => symbol?.base)).toEqual(['BTC', 'ETH', 'XRP', 'USDT']);
  await expectSameProfit(orderId);
  const [snapshot] = await answer(api.querySRModifyCoinRecord(orderId));
  // The record of the change keeps the basket as it was before, still with SOL.
  expect(snapshot?.portfolio.map(({ base }) => base)).toEqual(['BTC', 'ETH', 'SOL', 'USDT']);

  // First 500 USDT in, then the same out. The investment moves along with the balance, so both
  // profits must still agree after each step.
  for (const direction of ['in', 'out'] as const) {
    await answer(
      api.transferProfit(ExchangeOrderType.SR, orderId, { type: 'investment', direction, amount: '500', coin: 'USDT' }),
    );
    await wait();
    await expectSameProfit(orderId);
  }
  expect(await answer(api.modifySRBotName('Mine', ExchangeOrderType.SR, orderId))).toBe('Mine');
  await answer(api.modifySRRules({ rebalance_enabled: false }, ExchangeOrderType.SR, orderId));
  await answer(api.modifySRPriceInfo({ profit_stop_percentage: '0.5' }, orderId));
  expect((await orderOf(orderId)).exchangeSROrder).toMatchObject({
    userOrderName: 'Mine',
    rebalanceEnabled: false,
    stopProfitPercent: 0.5,
  });

  await answer(api.cancelStrategyOrder(orderId, ExchangeOrderType.SR, { convert_into_earn_coin: true }));
  await wait();
  expect((await orderOf(orderId)).isRunning).toBe(false);
  // Now the bot has ended, so withdrawn profit enters the comparison.
  await expectSameProfit(orderId);
});

it('a published portfolio is taken over whole', async () => {
  const [group] = await answer(api.fetchSRMultiAdviceGroupIndexs());
  const [first] = group?.list ?? [];
  // Each share is passed on as published, without rounding or filling up, and has to be accepted
  // like that.
  const coins = (first?.portfolio ?? []).map(({ base, percent }, index) => ({
    index,
    symbol: symbolOfCoin(base),
    percent,
  }));
  expect(await create(coins)).toBeTruthy();
});
