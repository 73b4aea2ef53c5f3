/*
 * Checks how a balance answer becomes the worth of each place, and how one shared
 * `BalanceProvider` fetches, keeps and hands out balances. The first suite is plain conversion: a
 * complete answer goes through `readFullBalance` and mostly on through `BalanceHelper`. The second
 * runs the provider against a `TestServer` under fake timers, so nothing arrives until a test
 * advances the clock. A later `new TestServer` takes over the answers, and one that returns 'lost'
 * leaves only stored balances to be seen. The order of notices, server changes and subscriptions
 * is therefore what those tests are about.
 */
import { firstValueFrom, of } from 'rxjs';
import type { TradingToken } from '../common/dependency';
import { SafeDecimal } from '../common/SafeDecimal';
import { installTestDependency, TestServer } from '../common/testing';
import { BalanceHelper } from './BalanceHelper';
import { BalanceProvider } from './BalanceProvider';
import { readFullBalance } from './balanceRecords';
import type { WireBalanceGroup, WireFullBalance } from './wire';

const group = (currencies: WireBalanceGroup['currencies'] = {}): WireBalanceGroup => ({ currencies });
/**
 * The total is added in decimals, so `held('0.1', '0.2')` says '0.3' and not 0.30000000000000004.
 */
const held = (free: string, used = '0') => ({ free, used, total: new SafeDecimal(free).add(used).toString() });
const price = (usd: string) => ({
  full_name: 'Coin',
  price_in_usd: usd,
  change_24h_in_usd: '0.1',
  price_in_btc: '0.5',
  change_24h_in_btc: '0',
});
/**
 * `Object.fromEntries` loses the names of the eight keys, hence the cast.
 */
const total = Object.fromEntries(
  ['total', 'trade_total', 'finance_total', 'manual_total'].flatMap((name) => [
    [`${name}_in_usd`, '1'],
    [`${name}_in_btc`, '0'],
  ]),
) as unknown as WireFullBalance['total'];

/**
 * `parts` comes last and replaces whole groups or the whole price list; nothing is merged. BTC and
 * ETH are the only coins with a price by default.
 */
const full = (parts: Partial<WireFullBalance>): WireFullBalance => ({
  trade: group(),
  debt: group(),
  swap: group(),
  cm_swap: group(),
  arbitrage_strategy: group(),
  deposit: group(),
  dual: group(),
  dual_auto: group(),
  module_finance: group(),
  trader_account: group(),
  asset_exclude_bot: group(),
  prices: { BTC: price('60000'), ETH: price('3000') },
  total,
  ...parts,
});

const groupsOf = (parts: Partial<WireFullBalance>) =>
  BalanceHelper.getBalanceCurrencyOb(readFullBalance(full(parts)).exchangeBalances);

describe('what each place is worth', () => {
  it('in decimals, the most valuable coin first', () => {
    // BTC gives 0.7 × 60000 = 42000 and ETH (0.1 + 0.2) × 3000 = 900. NEW has no price, so it adds
    // nothing to the total and comes last despite having the largest quantity.
    const { trade } = groupsOf({ trade: group({ ETH: held('0.1', '0.2'), BTC: held('0.7'), NEW: held('9') }) });
    expect(trade.totalUSD).toBe('42900');
    expect(trade.balances.map(({ base, quantity, USD }) => [base, quantity, USD])).toEqual([
      ['BTC', '0.7', '42000'],
      ['ETH', '0.3', '900'],
      ['NEW', '9', undefined],
    ]);
  });

  it('without the coin that cannot be read', () => {
    // Each defect may cost only its own part: BTC without a total loses its row, a null group has
    // no rows, and a null price leaves ETH in the list without a worth.
    const wrong = { ...held('1'), total: null } as unknown as WireBalanceGroup['currencies'][string];
    const balance = readFullBalance(
      full({ trade: group({ BTC: wrong, ETH: held('1') }), debt: null as never, prices: { ETH: null } as never }),
    );
    expect(balance.exchangeBalances).toMatchObject([{ currency: 'ETH', available: '1', usdPrice: undefined }]);
  });

  it('with all of what is lent out or invested in use, when only its total is named', () => {
    const { exchangeBalances } = readFullBalance(
      full({ trade: group({ ETH: { free: '1', total: '3' } }), dual: group({ BTC: { total: '2' } }) }),
    );
    // What isn't named as free counts as frozen: 3 − 1 = 2 for ETH, and all 2 of BTC, which names
    // no free amount.
    expect(exchangeBalances.map(({ available, frozen, balance }) => [available, frozen, balance])).toEqual([
      ['1', '2', '3'],
      ['0', '2', '2'],
    ]);
  });

  it('loans count against it, also of somebody who has nothing else', () => {
    const { trade, debt } = groupsOf({ debt: group({ BTC: held('0.5') }) });
    expect(trade.totalUSD).toBe('0');
    // Quantity and worth turn negative, −0.5 × 60000 = −30000, while the frozen amount keeps its
    // sign.
    expect(debt).toMatchObject({ totalUSD: '-30000', balances: [{ quantity: '-0.5', frozen: '0.5', available: '0' }] });
  });

  it('contracts with what closing them would bring', () => {
    const { swap } = groupsOf({ swap: group({ ETH: { ...held('2'), unrealized_profit: '1' } }) });
    // The row's worth leaves the profit out, 2 × 3000 = 6000. The group's total includes it: (2 +
    // 1) × 3000 = 9000.
    expect(swap).toMatchObject({ totalUSD: '9000', balances: [{ USD: '6000', unrealizedProfit: '1' }] });
  });

  it('finance products by coin', () => {
    const groups = groupsOf({ deposit: group({ BTC: held('1') }), dual: group({ ETH: held('1'), BTC: held('0.5') }) });
    // BTC from both products is added up before pricing: (1 + 0.5) × 60000 = 90000.
    expect(BalanceHelper.combineFinanceExceptArbitrage(groups)).toMatchObject([
      { base: 'BTC', quantity: '1.5', USD: '90000' },
      { base: 'ETH', quantity: '1' },
    ]);
  });
});

describe('the shared balances', () => {
  const ann = { market: 'zorvik.v2', cloudKeyId: 'ann' };
  const ben = { market: 'zorvik.v2', cloudKeyId: 'ben' };
  let provider: BalanceProvider;
  let server: TestServer;
  let amount: string;

  // Starts watching at once and collects the available amount of every row that arrives. The
  // server's answers hold one coin, so each entry in `seen` stands for one emission. Callers must
  // unsubscribe, because watching keeps the requests going.
  const amounts = (key: typeof ann) => {
    const seen: string[] = [];
    const watching = provider
      .getTradeBalanceObservable(key)
      .subscribe((rows) => seen.push(...rows.map((row) => row.available)));
    return { seen, watching };
  };

  beforeEach(() => {
    jest.useFakeTimers();
    installTestDependency();
    amount = '1';
    // The body is built anew for each request, so a test changes the next answer by setting
    // `amount`.
    server = new TestServer(() => ({ body: { code: 0, data: full({ trade: group({ BTC: held(amount) }) }) } }));
    provider = new BalanceProvider();
  });
  afterEach(() => jest.useRealTimers());

  it('are asked for once for all who watch, every five seconds and after a trade, and not when nobody does', async () => {
    const [one, other] = [amounts(ann), amounts(ann)];
    await jest.advanceTimersByTimeAsync(5100);
    // One request at the start and one after five seconds, although there are two watchers.
    expect(server.requests).toHaveLength(2);
    amount = '2';
    provider.notifyRefreshBalance();
    await jest.advanceTimersByTimeAsync(10);
    // Three answers came, with 1, 1 and 2, but an unchanged balance isn't emitted again.
    expect([one.seen, other.seen]).toEqual([
      ['1', '2'],
      ['1', '2'],
    ]);
    for (const { watching } of [one, other]) watching.unsubscribe();
    await jest.advanceTimersByTimeAsync(60_000);
    expect(server.requests).toHaveLength(3);
  });

  it('are asked for once more when a trade has overtaken the answer under way', async () => {
    const { seen, watching } = amounts(ann);
    await jest.advanceTimersByTimeAsync(10);
    amount = '2';
    // The clock stands still between the two notices, so the second one comes while the request of
    // the first is under way. That request was already answered with 2, and only a further one can
    // bring 3.
    provider.notifyRefreshBalance();
    amount = '3';
    provider.notifyRefreshBalance();
    await jest.advanceTimersByTimeAsync(10);
    expect(seen).toEqual(['1', '2', '3']);
    expect(server.requests).toHaveLength(3);
    watching.unsubscribe();
  });

  it('show those of the last time first, and never those of another user', async () => {
    const before = amounts(ann);
    await jest.advanceTimersByTimeAsync(10);
    before.watching.unsubscribe();
    new TestServer(() => 'lost');
    // With the network gone, whatever is seen here was stored before. The two keys differ only in
    // `cloudKeyId`.
    const [again, another] = [amounts(ann), amounts(ben)];
    await jest.advanceTimersByTimeAsync(10);
    expect([again.seen, another.seen]).toEqual([['1'], []]);
    for (const { watching } of [again, another]) watching.unsubscribe();
  });

  it('show none from before a change, which nobody may have watched', async () => {
    const before = amounts(ann);
    await jest.advanceTimersByTimeAsync(10);
    before.watching.unsubscribe();
    // Nobody is watching now, so no request follows that could replace the stored balance. The
    // notice itself has to make it invalid.
    provider.notifyRefreshBalance();
    new TestServer(() => 'lost');
    const after = amounts(ann);
    await jest.advanceTimersByTimeAsync(10);
    expect(after.seen).toEqual([]);
    after.watching.unsubscribe();
  });

  it('show no places from before a change that nobody has opened since the start', async () => {
    const places = () => {
      const seen: string[] = [];
      const watching = provider.getHoldingsObservable(ann).subscribe(({ total: usd }) => seen.push(usd));
      return { seen, watching };
    };
    installTestDependency({ getTradingToken: () => of({ awsToken: 'access' } as TradingToken) });
    // One body serves both calls: the groups are for the balances, and `total_in_usdt` is for the
    // places.
    new TestServer(() => ({ body: { code: 0, data: { ...full({}), total_in_usdt: '5' } } }));
    const before = places();
    await jest.advanceTimersByTimeAsync(10);
    before.watching.unsubscribe();
    // The new provider has never been asked for places, only for balances. A notice must still
    // rule out the places that were stored through the earlier provider.
    provider = new BalanceProvider();
    const { watching } = amounts(ann);
    provider.notifyRefreshBalance();
    new TestServer(() => 'lost');
    const after = places();
    await jest.advanceTimersByTimeAsync(10);
    expect([before.seen, after.seen]).toEqual([['5'], []]);
    for (const each of [watching, after.watching]) each.unsubscribe();
  });

  it('show the places after an answer without their total, which is not stored', async () => {
    installTestDependency({ getTradingToken: () => of({ awsToken: 'access' } as TradingToken) });
    let count = 0;
    // The first answer lacks the required total. If that error ended the stream, `firstValueFrom`
    // would reject instead of waiting for the next answer.
    new TestServer(() => ({ body: { code: 0, data: count++ === 0 ? {} : { total_in_usdt: '5' } } }));
    const places = firstValueFrom(provider.getHoldingsObservable(ann));
    await jest.advanceTimersByTimeAsync(5000);
    expect(await places).toEqual({ total: '5', places: [] });
  });

  it.each([1, 2])('stay for whoever only asks again, and has no network from answer %s on', async (answers) => {
    let count = 0;
    const known = { body: { code: 0, data: full({ trade: group({ BTC: held('1') }) }) } };
    // With 1, only the first load succeeds and the refreshes fail; with 2, one refresh still gets
    // its answer. The stored balance has to survive both, since asking again doesn't mean that
    // something has changed.
    new TestServer(() => (count++ < answers ? known : 'lost'));
    const before = amounts(ann);
    // The second call of `refreshed` comes while the answer to the first one is under way.
    await jest.advanceTimersByTimeAsync(10);
    provider.refreshed().subscribe();
    provider.refreshed().subscribe();
    await jest.advanceTimersByTimeAsync(10);
    before.watching.unsubscribe();
    const after = amounts(ann);
    await jest.advanceTimersByTimeAsync(10);
    expect(after.seen).toEqual(['1']);
    after.watching.unsubscribe();
  });

  it('show none that was asked for before a change and came after it', async () => {
    let count = 0;
    const old = { body: { code: 0, data: full({ trade: group({ BTC: held('1') }) }) } };
    // The second answer belongs to the first notice, and the request for the second notice is
    // lost. As that answer was asked for before the second change, it must not be stored as
    // current.
    new TestServer(() => (count++ < 2 ? old : 'lost'));
    const before = amounts(ann);
    await jest.advanceTimersByTimeAsync(10);
    provider.notifyRefreshBalance();
    provider.notifyRefreshBalance();
    await jest.advanceTimersByTimeAsync(10);
    before.watching.unsubscribe();
    const after = amounts(ann);
    await jest.advanceTimersByTimeAsync(10);
    expect([before.seen, after.seen]).toEqual([['1'], []]);
    after.watching.unsubscribe();
  });

  it('are there again once an answer shows that nothing has changed', async () => {
    const before = amounts(ann);
    await jest.advanceTimersByTimeAsync(10);
    provider.notifyRefreshBalance();
    await jest.advanceTimersByTimeAsync(10);
    before.watching.unsubscribe();
    new TestServer(() => 'lost');
    const after = amounts(ann);
    await jest.advanceTimersByTimeAsync(10);
    // The watcher gets no second '1', but the equal answer after the notice makes the stored
    // balance valid again for the next one.
    expect([before.seen, after.seen]).toEqual([['1'], ['1']]);
    after.watching.unsubscribe();
  });

  it('end with the sign-in, also for who forgot to leave', async () => {
    let user = 'ann';
    // `user` is read at each call, so setting the variable is enough to change who is signed in.
    installTestDependency({ getUserId: () => of(user) });
    const forgotten = amounts(ann);
    await jest.advanceTimersByTimeAsync(10);
    [user, amount] = ['ben', '2'];
    // Long enough for another five-second round while the old subscription is still open. Ben's 2
    // must not reach it, though the key passed in is the same.
    await jest.advanceTimersByTimeAsync(6000);
    forgotten.watching.unsubscribe();
    [user, amount] = ['ann', '1'];
    const back = amounts(ann);
    await jest.advanceTimersByTimeAsync(10);
    expect([forgotten.seen, back.seen]).toEqual([['1'], ['1']]);
    back.watching.unsubscribe();
  });

  it('can be asked for once', async () => {
    const answer = firstValueFrom(provider.getBalanceOnce(ann));
    // The clock has to move before the answer is awaited, or the wait would never end. A whole
    // minute also shows that no further requests follow.
    await jest.advanceTimersByTimeAsync(60_000);
    expect((await answer).exchangeBalances).toMatchObject([{ currency: 'BTC', balance: '1' }]);
    expect(server.requests).toHaveLength(1);
  });
});
