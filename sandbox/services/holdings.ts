/*
 * Answers what a user owns as an overview by place, a list by coin, and further pages of one
 * place. Each request computes everything anew from the trading state and keeps nothing between
 * calls. Groups are built in full first, then groupRecord cuts out a page, so counts and dollar
 * sums cover the whole group. Totals come from worthOf and not from adding up the groups shown.
 * Coins carry user names in the lists, and pricesByName turns them back to look up prices.
 */
import type { WireCoinPrice } from '@/lib/balances/wire';
import {
  MainGroupTypeEnum,
  type WireCoinAccount,
  type WireCoinHolding,
  type WireCoinHoldings,
  type WireHoldingGroup,
  type WireHoldingPage,
  type WireHoldings,
  type WireProductHolding,
  type WireTraderAccount,
} from '@/lib/balances/wireHoldings';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { BALANCE_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import { textField } from '../fields';
import { wholeNumberOf } from '../pages';
import type { Service } from '../service';
import type { Bot } from '../trading/bots/Bot';
import { COPY } from '../trading/copies';
import { tradingOf } from '../trading/current';
import type { BalanceRow, Pocket, Trading } from '../trading/trading';
import { botWorth, worthOf } from '../trading/worth';
import { priceOf } from './balances';

/** Number of entries of a group that come with the overview; the others come in pages. */
const FIRST_ENTRIES = 20;
const NOTHING = new SafeDecimal(0);

/** Products that keep their coins in a pocket of their own. A new product needs a line here. */
const PRODUCTS: readonly { title: string; type: string; pocket: Pocket }[] = [
  { title: 'Staking', type: MainGroupTypeEnum.staking, pocket: 'staking' },
  { title: 'Lending', type: MainGroupTypeEnum.lending, pocket: 'deposit' },
  { title: 'Dual investment', type: MainGroupTypeEnum.shark_fin, pocket: 'dual' },
];

/**
 * A place with all its entries, before paging. The dollars are summed from unrounded values and
 * not from the texts in the entries.
 */
interface Group {
  title: string;
  type: string;
  entries: readonly (WireCoinHolding | WireProductHolding)[];
  dollars: SafeDecimal;
}

/** Everything that a user has by where it is, from the ledger: the sum of the places is the total, coin by coin. */
export const holdings: Service = (routes, exchange) => {
  const host = servicePath('balanceApiHost');
  const access = { tokens: 'access' } as const;

  routes.get(
    host + BALANCE_SERVICE_PATHS.holdings,
    ({ account: { userId }, query }): WireHoldings => {
      const trading = tradingOf(exchange);
      // Only the text 'true' merges copied bots into the group of bots; anything else, or no
      // parameter, keeps them apart.
      const groups = groupsOf(trading, userId, query.merge_order_group === 'true');
      const futures = trading.pocket(userId, 'futures');
      const { total } = worthOf(trading, userId);
      return {
        prices: pricesOf(trading, groups, futures),
        bot_account: { detail: groups.map((group) => groupRecord(group, 0)) },
        trader_account: { detail: [futuresRecord(trading, userId)] },
        total_in_usdt: String(total),
        total_in_btc: total.div(trading.dollarPrice('BTC')).toFixed(8),
      };
    },
    { tokens: 'full' },
  );

  routes.get(
    host + BALANCE_SERVICE_PATHS.coinHoldings,
    ({ account: { userId } }): WireCoinHoldings => {
      const trading = tradingOf(exchange);
      const futures = trading.pocket(userId, 'futures');
      const products = PRODUCTS.map(({ title, pocket }) => ({ title, rows: trading.pocket(userId, pocket) }));
      const { total, trade } = worthOf(trading, userId);
      const accounts: WireCoinAccount[] = [
        { title: 'Trading', total_in_usdt: String(trade), list: tradingCoins(trading, userId) },
        ...products.map(({ title, rows }) => ({
          title,
          total_in_usdt: String(dollarsOf(trading, rows)),
          list: rows.map(coinRecord),
        })),
      ];
      // A coin may turn up in several accounts here; pricesByName drops the repeats. Futures are
      // added separately because they are not among the accounts.
      const coins = [...accounts.flatMap(({ list }) => list), ...futures].map(({ coin }) => coin);
      return {
        prices: pricesByName(trading, coins),
        bot_account: { detail: accounts },
        trader_account: { detail: [futuresRecord(trading, userId)] },
        total_in_usdt: String(total),
        total_in_btc: total.div(trading.dollarPrice('BTC')).toFixed(8),
      };
    },
    access,
  );

  routes.get(
    host + BALANCE_SERVICE_PATHS.holdingPage,
    ({ account: { userId }, query }): WireHoldingPage => {
      const trading = tradingOf(exchange);
      const type = textField(query, 'type');
      const groups = groupsOf(trading, userId, query.merge_order_group === 'true');
      // A type that no group has gives an empty page and not an error.
      const group = groups.find((each) => each.type === type) ?? { title: '', type, entries: [], dollars: NOTHING };
      // The token is the index of the first entry wanted. With 45 entries, '20' gives entries 20
      // to 39 and the next token '40'; that page ends at 60, beyond the list, so no token follows.
      const start = wholeNumberOf(query.page_token);
      const end = start + FIRST_ENTRIES;
      return {
        prices: pricesOf(trading, [group]),
        detail: groupRecord(group, start),
        next_page_token: end < group.entries.length ? String(end) : '',
      };
    },
    access,
  );
};

/**
 * Builds every group, also empty ones, in the order in which they are shown. Both the overview and
 * the pages call it, so a page matches its overview as long as merge_order_group is the same in
 * both requests.
 */
function groupsOf(trading: Trading, userId: string, withCopies: boolean): Group[] {
  const { ledger } = trading;
  const outside = ledger
    .coins(userId)
    .map((coin) => ({ coin, free: ledger.free(userId, coin), frozen: ledger.held(userId, coin) }));
  // Bots that have ended are left out.
  const running = trading.botsOf(userId).filter(({ isRunning }) => isRunning);
  const isSimpleFuture = ({ origin }: Bot) => origin.type === ExchangeOrderType.futures_lite;
  // The tests for copies and simple futures split the running bots so that each lands in exactly
  // one group. A copied simple future counts as a simple future, and with withCopies set no bot
  // counts as a copy.
  const isCopy = (bot: Bot) => !withCopies && bot.origin.copyType === COPY && !isSimpleFuture(bot);
  const botGroup = (title: string, type: string, bots: readonly Bot[]): Group => {
    // The worth is worked out once per bot and used for both its record and the sum, so the two
    // agree.
    const worths = bots.map((bot) => ({ bot, dollars: botWorth(trading, bot) }));
    return {
      title,
      type,
      entries: worths.map(({ bot, dollars }) => botRecord(trading, bot, dollars)),
      dollars: SafeDecimal.sum(worths.map((each) => each.dollars)),
    };
  };
  const products = PRODUCTS.map(({ title, type, pocket }): Group => {
    const rows = trading.pocket(userId, pocket);
    return { title, type, entries: rows.map(productRecord), dollars: dollarsOf(trading, rows) };
  });
  return [
    {
      title: 'Spot',
      type: MainGroupTypeEnum.spot,
      entries: outside.map(coinRecord),
      dollars: dollarsOf(trading, outside),
    },
    botGroup(
      'Bots',
      MainGroupTypeEnum.trading_bot,
      running.filter((bot) => !isCopy(bot) && !isSimpleFuture(bot)),
    ),
    botGroup('Copied bots', MainGroupTypeEnum.copy_trade, running.filter(isCopy)),
    botGroup('Simple futures', MainGroupTypeEnum.futures_lite, running.filter(isSimpleFuture)),
    ...products,
  ];
}

/**
 * Frozen coins still belong to the user, so they count like free ones.
 */
const dollarsOf = (trading: Trading, rows: readonly BalanceRow[]): SafeDecimal =>
  SafeDecimal.sum(rows.map(({ coin, free, frozen }) => trading.dollarPrice(coin).mul(free.add(frozen))));

/**
 * Profit is in the quote coin: the worth in dollars is divided by that coin's price, and what was
 * paid in is taken off. A bot worth 660 dollars at a price of 60000 holds 0.011; with 0.01 paid
 * in, the profit is 0.001.
 */
function botRecord(trading: Trading, bot: Bot, dollars: SafeDecimal): WireProductHolding {
  const { quote } = bot.market;
  return {
    qv_order_id: bot.origin.id,
    qv_order_type: bot.origin.type,
    customize_name: bot.customName,
    bases: bot.markets.map(({ base }) => base.code),
    quote: quote.code,
    investment_token: quote.code,
    investment_amount: String(bot.paidIn()),
    profit: String(dollars.div(trading.dollarPrice(quote.code)).sub(bot.paidIn())),
  };
}

/** These lists name leveraged tokens as users do: BTC3L for BTC3P, BTC3S for BTC3M. */
const userName = (coin: string): string => coin.replace(/(\d)P$/, '$1L').replace(/(\d)M$/, '$1S');
/**
 * Undoes userName for the price lookup. The digit before the last letter is required, so SOL stays
 * SOL while BTC3L becomes BTC3P. Names already in the exchange's form pass unchanged.
 */
const exchangeName = (coin: string): string => coin.replace(/(\d)L$/, '$1P').replace(/(\d)S$/, '$1M');

/**
 * Here assets include the frozen part, so the two must not be added up.
 */
const coinRecord = ({ coin, free, frozen }: BalanceRow): WireCoinHolding => ({
  coin: userName(coin),
  assets: String(free.add(frozen)),
  debts: '0',
  frozen: String(frozen),
});

/** Coins of the spot account, with what works in bots, what they owe and what their open contracts have gained. */
function tradingCoins(trading: Trading, userId: string): WireCoinHolding[] {
  const [has, owes, gains] = [trading.balances(userId), trading.debts(userId), trading.unsettled(userId)];
  // Adds free and frozen of all rows of a coin, which also covers a coin with several rows in one
  // list.
  const amountOf = (rows: readonly BalanceRow[], coin: string) =>
    SafeDecimal.sum(rows.filter((row) => row.coin === coin).flatMap(({ free, frozen }) => [free, frozen]));
  // The three lists are joined before repeats are dropped, so a coin that is merely owed, or has
  // merely gained, gets a record too. Debts go out with their sign turned: 0.5 in the rows is
  // written as '-0.5'.
  return [...new Set([...has, ...owes, ...gains].map(({ coin }) => coin))].map((coin) => ({
    coin: userName(coin),
    assets: String(amountOf(has, coin)),
    debts: String(NOTHING.sub(amountOf(owes, coin))),
    unrealized_pnl: String(amountOf(gains, coin)),
  }));
}

/**
 * The total includes gains of open contracts, while the assets of each coin do not; those gains
 * stand beside them as unrealized_pnl.
 */
function futuresRecord(trading: Trading, userId: string): WireTraderAccount {
  const [rows, gains] = [trading.pocket(userId, 'futures'), trading.openGains(userId)];
  return {
    title: 'Futures',
    total_in_usdt: String(dollarsOf(trading, [...rows, ...gains])),
    balances: rows.map((row) => {
      const gain = gains.find(({ coin }) => coin === row.coin)?.free;
      // A gain that is missing or zero adds no field at all, as spreading undefined or false adds
      // nothing.
      return { ...coinRecord(row), ...(gain && !gain.isZero() && { unrealized_pnl: String(gain) }) };
    }),
  };
}

/**
 * Coins in a product have no separate profit here: the amount is all that the pocket holds now.
 */
const productRecord = ({ coin, free, frozen }: BalanceRow): WireProductHolding => ({
  investment_token: coin,
  investment_amount: String(free.add(frozen)),
  profit: '0',
});

/**
 * Twenty entries from start on. With 20 entries in all, has_more is false for the first page; with
 * 21 it is true.
 */
const groupRecord = ({ title, type, entries, dollars }: Group, start: number): WireHoldingGroup => ({
  title,
  type,
  list: entries.slice(start, start + FIRST_ENTRIES),
  has_more: entries.length > start + FIRST_ENTRIES,
  count: entries.length,
  total_in_usdt: String(dollars),
});

function pricesOf(
  trading: Trading,
  groups: readonly Group[],
  others: readonly BalanceRow[] = [],
): Record<string, WireCoinPrice> {
  const entries = groups.flatMap((group) => group.entries);
  // Entries come in two shapes: those with a coin field are priced by it, bots and products by
  // their investment token.
  const named = entries.map((entry) => ('coin' in entry ? entry.coin : entry.investment_token));
  return pricesByName(trading, [...named, ...others.map(({ coin }) => coin)]);
}

/**
 * Keys stay as the client knows them, while the lookup uses the exchange's name: the price of
 * BTC3P is filed under BTC3L.
 */
const pricesByName = (trading: Trading, names: readonly string[]): Record<string, WireCoinPrice> =>
  Object.fromEntries([...new Set(names)].map((name) => [name, priceOf(trading, exchangeName(name))]));
