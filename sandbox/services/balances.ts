/*
 * Tells a user what they own and how its worth has changed, and lets them swap dollar coins or
 * shift money between the spot account and the one for contracts. Figures are read from the
 * current trading state at each request and turned into text by the helpers further down; the one
 * thing kept here is the set of transfer ids already carried out. Money leaves a user through
 * `move`, which checks what is spendable before the ledger changes. Routes of the balance service
 * take an access token, while those of the spot API take a signed request.
 */
import type {
  WireBalanceGroup,
  WireBalancePoint,
  WireBalanceStat,
  WireCoinPrice,
  WireFullBalance,
} from '@/lib/balances/wire';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import type { WireStrategyBalance } from '@/lib/trade/wireBotAnswers';
import { BALANCE_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import type { Account } from '../accounts';
import { dayStart } from '../days';
import { textField, UnfitField } from '../fields';
import { wholeNumberOf } from '../pages';
import { type Call, Refusal, type Service } from '../service';
import { NOT_ENOUGH_BALANCE } from '../trading/bots/Bot';
import { decimal } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import { HOUSE } from '../trading/matching';
import { type BalanceRow, type Pocket, pocketOf, type Trading } from '../trading/trading';
import { type Worth, worthOf } from '../trading/worth';

/**
 * One shared object stands for each group that has no figures, so nothing may write into it.
 */
const NONE: WireBalanceGroup = { currencies: {} };
const NOTHING = '0';
/**
 * Page length when the request gives no limit, 0, or something that isn't a number.
 */
const STRATEGIES_PER_PAGE = 20;
/**
 * In days. A longer period is cut to this length.
 */
const LONGEST_HISTORY = 365;
/** Dollar coins that are changed one for one. */
const EVEN_COINS = ['USD', 'BUSD', 'USDC'];

/** Balances of a user in the spot account, with the part that works in orders and bots. */
export const balances: Service = (routes, exchange) => {
  const api = servicePath('balanceApiHost');
  const spotApi = servicePath('zorvikSpotApiHost');
  // Looked up at each use rather than once at setup, so a request works with whatever trading the
  // exchange has at that moment.
  const trading = () => tradingOf(exchange);
  const access = { tokens: 'access' } as const;

  routes.get(
    `${api}/full_balance/`,
    ({ account: { userId } }): WireFullBalance => {
      const rows = trading().balances(userId);
      // Bots keep their coins in the ledger under their own ids. Replacing `frozen` with what is
      // held under the user's id therefore leaves the bots' money out of `asset_exclude_bot`.
      const free = rows.map((row) => ({ ...row, frozen: trading().ledger.held(userId, row.coin) }));
      const pocketsOf = (...names: Pocket[]) => names.map((name) => trading().pocket(userId, name));
      const [deposit = [], dual = [], staking = []] = pocketsOf('deposit', 'dual', 'staking');
      const futures = trading()
        .pocket(userId, 'futures')
        .map((row) => withMargin(userId, row));
      const debts = trading().debts(userId);
      const { total, trade, finance } = worthOf(trading(), userId);
      // Takes the unrounded dollar worth and rounds once, at the end: 50000 dollars at a bitcoin
      // price of 25000 gives "2.00000000".
      const inBtc = (dollars: SafeDecimal) => dollars.div(trading().dollarPrice('BTC')).toFixed(8);
      // A coin may appear in several lists, for example in spot and as a debt. The set gives it
      // one price entry, and no listed coin goes without one.
      const coins = new Set([...rows, ...futures, ...deposit, ...dual, ...staking, ...debts].map(({ coin }) => coin));
      return {
        trade: groupOf(rows),
        debt: totalsOf(debts),
        swap: groupOf(futures),
        cm_swap: NONE,
        arbitrage_strategy: NONE,
        deposit: totalsOf(deposit),
        dual: totalsOf(dual),
        dual_auto: NONE,
        module_finance: NONE,
        // The first edition knows the account for contracts as "swap".
        trader_account: groupOf(futures),
        asset_exclude_bot: groupOf(free),
        prices: Object.fromEntries([...coins].map((coin) => [coin, priceOf(trading(), coin)])),
        total: {
          total_in_usd: total.toFixed(8),
          total_in_btc: inBtc(total),
          trade_total_in_usd: trade.toFixed(8),
          trade_total_in_btc: inBtc(trade),
          finance_total_in_usd: finance.toFixed(8),
          finance_total_in_btc: inBtc(finance),
          manual_total_in_usd: NOTHING,
          manual_total_in_btc: NOTHING,
        },
      };
    },
    access,
  );
  routes.get(
    `${api}/balance_stat/`,
    (call): WireBalanceStat => {
      const { userId } = call.account;
      // Both figures below count from this same moment, so the worth at the start and the money
      // paid in or out since then can be set against each other.
      const start = dayStart(call, exchange.clock.now());
      const paid = trading().worths.paidSince(userId, start);
      return {
        today_deposit_withdraw: { deposit_in_usd: paid.in.toFixed(8), withdraw_in_usd: paid.out.toFixed(8) },
        today_init_balances: worthRecord(trading().worths.worthAt(userId, start)),
      };
    },
    access,
  );
  routes.get(
    api + BALANCE_SERVICE_PATHS.history,
    ({ account: { userId }, query }): { items: WireBalancePoint[] } => {
      // A missing or zero period means one day, and 1000 becomes 365.
      const days = Math.min(wholeNumberOf(query.period) || 1, LONGEST_HISTORY);
      const history = trading().worths.history(userId, days);
      // Who never had anything has no history.
      if (history.every(({ worth }) => worth.total.isZero())) return { items: [] };
      // The clock counts milliseconds but the answer carries whole seconds, so 1999 becomes 1.
      return { items: history.map(({ at, worth }) => ({ timestamp: Math.floor(at / 1000), ...worthRecord(worth) })) };
    },
    access,
  );

  routes.post(
    api + BALANCE_SERVICE_PATHS.convert,
    ({ account: { userId }, body }) => {
      const [from, to] = [textField(body, 'from_coin'), textField(body, 'to_coin')];
      // Both coins must be in the list and must differ: USD to USDC passes, USD to USD and USD to
      // USDT don't. The error names `to_coin` whichever of the two is at fault.
      if (from === to || ![from, to].every((coin) => EVEN_COINS.includes(coin))) {
        throw new UnfitField('to_coin', `another one of ${EVEN_COINS.join(', ')}`);
      }
      const amount = amountOf(body);
      // The user pays first, and through the checked `move`: if the balance is too small it throws
      // here, before the house has paid out anything. The second step goes straight to the ledger
      // with the same amount, as these coins change one for one.
      move(userId, HOUSE, from, amount);
      trading().ledger.move(HOUSE, userId, to, amount);
      return {};
    },
    access,
  );
  // Ids of finished transfers, kept separately for each account, so two users may use the same id.
  // The weak keys let an account's ids go once the account itself is dropped.
  const transfers = new WeakMap<Account, Set<string>>();
  routes.post(
    api + BALANCE_SERVICE_PATHS.transfer,
    ({ account, body }) => {
      const id = textField(body, 'client_transfer_id');
      const known = transfers.get(account) ?? new Set();
      transfers.set(account, known);
      // This transfer was made already: the app has sent it again.
      if (known.has(id)) return {};
      const futures = pocketOf(account.userId, 'futures');
      // "Out" is seen from the spot account. Any other direction brings money back from the
      // contract account.
      const isOut = textField(body, 'direction') === 'SPOT_TO_FUTURE';
      const [from, to] = isOut ? [account.userId, futures] : [futures, account.userId];
      move(from, to, textField(body, 'coin'), amountOf(body));
      // Remembered only after the move has succeeded. A refused transfer leaves no trace, so the
      // app can send it again with the same id once there is enough money.
      known.add(id);
      return {};
    },
    access,
  );

  /** Balance of the account for contracts. Money that open positions need counts as frozen. */
  function withMargin(userId: string, { coin, free, frozen }: BalanceRow): BalanceRow {
    // Only shifts money between the two parts; their sum stays the same. With 100 free, 20 frozen
    // and 70 spendable, the result is 70 free and 50 frozen. A negative spendable amount gives 0
    // free, never less.
    const spendable = trading().futures.spendable(pocketOf(userId, 'futures'), coin);
    const left = SafeDecimal.max(0, SafeDecimal.min(free, spendable));
    return { coin, free: left, frozen: frozen.add(free).sub(left) };
  }

  function move(from: string, to: string, coin: string, amount: SafeDecimal): void {
    const { ledger, futures } = trading();
    // Checks what is spendable rather than the plain free balance, so margin that open positions
    // need can't be moved away. An amount equal to the spendable one still passes.
    if (futures.spendable(from, coin).lt(amount)) throw new Refusal(NOT_ENOUGH_BALANCE, `Not enough balance: ${coin}`);
    ledger.move(from, to, coin, amount);
  }

  routes.get(`${spotApi}/balance/`, ({ account }) => groupOf(trading().balances(account.userId)), { signed: true });
  routes.get(
    `${spotApi}/strategy_balance/`,
    ({ account, query }) => {
      const bots = trading()
        .botsOf(account.userId)
        .filter(({ isRunning }) => isRunning);
      // Starts after the bot that the caller saw last. Without an id, or with one that no running
      // bot has, this is -1 + 1 = 0, the first page.
      const start = bots.findIndex(({ origin }) => origin.id === query.strategy_id) + 1;
      const limit = Number(query.limit) || STRATEGIES_PER_PAGE;
      const { ledger } = trading();
      return {
        strategies: bots.slice(start, start + limit).map(
          ({ origin: { id, type } }): WireStrategyBalance => ({
            strategy_id: id,
            strategy_tag: STRATEGY_TAGS[type] ?? 0,
            balances: ledger
              .coins(id)
              .map((coin) => ({ coin, free: String(ledger.free(id, coin)), frozen: String(ledger.held(id, coin)) })),
          }),
        ),
      };
    },
    { signed: true },
  );
};

/**
 * Numbers by which the spot API names kinds of bots. Several types share one, such as `grid` and
 * `grid_classic`, so a number can't be turned back into a type. A type that isn't listed is sent
 * as 0.
 */
const STRATEGY_TAGS: Readonly<Record<string, number>> = {
  aip: 1,
  twap: 1,
  ig: 2,
  grid: 4,
  grid_pro: 3,
  grid_classic: 4,
  loan_grid: 5,
  short_grid: 6,
  leverage_grid: 7,
  short_leverage_grid: 8,
  grid_v3: 9,
  grid_v4: 10,
  grid_v5: 10,
  stop_limit_pro: 21,
  smart_trade: 30,
  fsa: 31,
  cm_fsa: 31,
  smart_rebalance: 41,
  martingale: 42,
  enhanced_aip: 44,
};

function amountOf(body: Call['body']): SafeDecimal {
  const amount = decimal(body, 'amount');
  // Zero and negative amounts are refused, since a negative one would turn the direction of a move
  // around.
  if (!amount.gt(0)) throw new UnfitField('amount', 'above 0');
  return amount;
}

/**
 * Used for the start of today and for each point of the history, so both carry the same fields
 * with eight decimals.
 */
const worthRecord = ({ total, trade, finance }: Worth) => ({
  total_in_usd: total.toFixed(8),
  trade_total_in_usd: trade.toFixed(8),
  finance_total_in_usd: finance.toFixed(8),
});

/**
 * The wire calls the frozen part `used`. 1.5 free and 0.5 frozen give a total of 2. Rows must name
 * each coin once, because a later row would replace an earlier one.
 */
function groupOf(rows: readonly BalanceRow[]): WireBalanceGroup {
  return {
    currencies: Object.fromEntries(
      rows.map(({ coin, free, frozen }) => [
        coin,
        { free: String(free), used: String(frozen), total: String(free.add(frozen)) },
      ]),
    ),
  };
}

/** Coins that are owed, lent out or invested: the service names only their totals. */
const totalsOf = (rows: readonly BalanceRow[]): WireBalanceGroup => ({
  currencies: Object.fromEntries(rows.map(({ coin, free, frozen }) => [coin, { total: String(free.add(frozen)) }])),
});

export function priceOf(trading: Trading, coin: string): WireCoinPrice {
  // The USDT pair comes first and the USD pair is the fallback. A coin with neither counts as
  // unchanged over the day.
  const market = trading.market(`${coin}/USDT`) ?? trading.market(`${coin}/USD`);
  const inBtc = trading.market('BTC/USDT');
  const change = (of = market) => new SafeDecimal(of ? trading.ticker(of).change : 0);
  const price = trading.dollarPrice(coin);
  // Changes are fractions, so they are divided as growth factors rather than subtracted: a coin up
  // 0.10 while bitcoin is up 0.05 gives 1.10 / 1.05 - 1 = 0.047619. For bitcoin itself the result
  // is 0.
  const sinceBtc = change().add(1).div(change(inBtc).add(1)).sub(1);
  return {
    full_name: trading.coinName(coin),
    price_in_usd: String(price),
    change_24h_in_usd: String(change()),
    price_in_btc: price.div(trading.dollarPrice('BTC')).toFixed(12),
    change_24h_in_btc: sinceBtc.toFixed(6),
  };
}
