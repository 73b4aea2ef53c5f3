/*
 * Checks what readers of lists give when the service answers with nothing in them. One table puts
 * the readers through the same test: success without data must become an empty array, while a
 * refusal must still fail. Two more tests cover a gap in a single entry, and a field that is
 * needed only beside a bank. The server has to be set up before a reader is subscribed to, since
 * its callback supplies the answer.
 */
import { firstValueFrom, map, type Observable } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import { TestServer } from '@/lib/common/testing';
import { requestCards } from '../cards';
import { requestSignatureBanks } from '../dollarBanks';
import { arbitrage } from './arbitrage';
import { botAdvice } from './botAdvice';
import { botLists } from './botLists';
import { coinDeposits } from './coinDeposits';
import { dayFigures } from './dayFigures';
import { requestWireDetails } from './dollarCalls';
import { dollarHistory } from './dollarHistory';
import { expertCalls } from './expertCalls';
import { requestLinkedBanks } from './linkedBankCalls';
import { martingaleRounds } from './martingaleRounds';
import { oneStepOrders } from './oneStepOrders';
import { purchases } from './purchases';
import { rebalanceOperations } from './rebalanceOperations';
import { strategyBalances } from './strategyBalances';
import { installTrader } from './testing';
import { walletCalls } from './walletCalls';

const KEY = { market: 'm', cloudKeyId: 'k' };
/**
 * `as const` keeps `smart_rebalance` a literal type; as a plain string it would no longer fit a
 * parameter that takes only certain bot types.
 */
const PORTFOLIO = { orderType: 'smart_rebalance', orderId: '1', quote: 'USDT' } as const;

beforeEach(() => installTrader());

// Each row holds a function, so requests start inside the test. `purchases(KEY)` itself runs
// earlier, while the table is built and before `beforeEach`. Readers that answer with a page are
// mapped to its list, so one comparison fits all rows.
it.each<[string, () => Observable<readonly unknown[]>]>([
  ['deposits by wire', dollarHistory.wire_deposit],
  ['payments from a bank', dollarHistory.stripe_deposit],
  ['debit cards', requestCards],
  ['linked banks', requestLinkedBanks],
  ['banks for withdrawals', () => requestSignatureBanks('wire')],
  ['purchases', purchases(KEY).getBuyCryptoOrderHistory],
  ['sales', () => oneStepOrders.queryConvertOrders({ mode: 'sell' })],
  ['small balances', () => oneStepOrders.querySwapRecords(1, 2)],
  ['rewards', () => AssetAPILib.getGrants('grant_reward', KEY)],
  ['saved addresses', AssetAPILib.getAddressBookItems],
  ['bots that hold a coin', () => strategyBalances.fetchZorvikStrategyBalance()],
  ['bots today', () => dayFigures.queryCurrentDayProfitAndLoss().pipe(map(({ botAssets }) => botAssets))],
  [
    'bots',
    () =>
      botLists(KEY)
        .queryAllBotOrdersV5({})
        .pipe(map(({ orders }) => orders)),
  ],
  ['suggested settings for a pair', () => botAdvice.requestMTGAIStrategyWithSymbol('BTC', 'USDT')],
  ['suggested settings for several pairs', () => botAdvice.requestMTGMultiAIStrategyWithSymbols([])],
  [
    'rounds of a DCA bot',
    () => martingaleRounds.queryMTGRoundList({ orderId: '1' }).pipe(map((page) => page.pairedOrderList)),
  ],
  [
    'records of a portfolio',
    () => rebalanceOperations.querySROrderRecords(PORTFOLIO).pipe(map((page) => page.records)),
  ],
  ['records in the fund', () => coinDeposits.queryFMTransactions()],
  ['interests in the fund', () => coinDeposits.queryFMInterestRecord()],
  ['past balances of an expert', () => expertCalls.queryExpertBalances('1')],
  ['payments of an arbitrage bot', () => arbitrage.fetchOrderIncomes('1', 'fsa').pipe(map(({ items }) => items))],
  ['profits of arbitrage bots', () => arbitrage.queryArbitrageProfitLine('fsa', 7)],
  ['withdrawals of coins', () => walletCalls(KEY).fetchDepositWithdrawHistoryV2('', 'withdraw')],
])('whoever has no %s gets an empty list, also when the service leaves it out', async (_, read) => {
  // Both forms are needed: a default such as `= []` covers an absent value but lets null through,
  // while `??` covers both.
  for (const body of [{ code: 0 }, { code: 0, data: null }]) {
    new TestServer(() => ({ body }));
    expect(await firstValueFrom(read())).toEqual([]);
  }
  // An outage must not look like an empty list, so a code other than 0 has to reach the caller
  // unchanged.
  new TestServer(() => ({ body: { code: 5, message: 'out of order' } }));
  await expect(firstValueFrom(read())).rejects.toMatchObject({ code: 5 });
});

it('a pair without suggested settings leaves those of the others', async () => {
  // The same array is both the question and the service's answer.
  const pairs = [
    { base: 'BTC', quote: 'USDT', strategies: [{ type: 'bold' }] },
    { base: 'NEW', quote: 'USDT', strategies: null },
  ];
  new TestServer(() => ({ body: { code: 0, data: pairs } }));
  const advice = await firstValueFrom(botAdvice.requestMTGMultiAIStrategyWithSymbols(pairs));
  // The null of the second pair becomes `[]` in its own place: two pairs asked, two entries back,
  // in the same order.
  expect(advice.map(({ strategies }) => strategies)).toEqual([[{ type: 'bold' }], []]);
});

it('the reference for wires is needed only where there is a bank', async () => {
  const bank = { beneficiary: { name: 'Zorvik' }, beneficiary_bank: { name: 'A Bank', account_number: '1' } };
  // Sets up a new server for each call, so the three cases below don't share an answer.
  const answer = (data: object) => {
    new TestServer(() => ({ body: { code: 0, data } }));
    return firstValueFrom(requestWireDetails());
  };
  expect(await answer({ banks: null })).toMatchObject({ banks: [] });
  expect(await answer({ banks: [bank], account_identifier: 'ZV1' })).toMatchObject({ banks: [bank] });
  // A bank without `account_identifier` must fail; the kind of failure is left open here.
  await expect(answer({ banks: [bank] })).rejects.toBeTruthy();
});
