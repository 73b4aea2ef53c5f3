import { expecting, flag, listOf, mapOf, number, type ReadBy, recordOf, text } from '../common/readers';
import { SafeDecimal } from '../common/SafeDecimal';
import type { TokenPage } from '../common/useTokenPages';
import { BALANCE_TYPE_V2 } from './balanceRecords';
import { MainGroupTypeEnum } from './wireHoldings';

export const readPrices = mapOf(
  recordOf({
    full_name: text,
    price_in_usd: text,
    change_24h_in_usd: number,
    price_in_btc: text,
  }),
);
export type HoldingPrices = ReadBy<typeof readPrices>;

const COIN_FIELDS = { coin: text, assets: text, debts: text, frozen: text, unrealized_pnl: text };
export const readCoin = recordOf(COIN_FIELDS, 'coin', 'assets');
type CoinEntry = ReadBy<typeof readCoin>;

const readEntry = recordOf({
  ...COIN_FIELDS,
  investment_token: text,
  investment_amount: text,
  profit: text,
  qv_order_id: text,
  qv_order_type: text,
  customize_name: text,
  bases: listOf(text),
  quote: text,
});
type Entry = ReadBy<typeof readEntry>;

const readGroup = recordOf(
  { title: text, type: text, list: listOf(readEntry), has_more: flag, count: number, total_in_usdt: text },
  'type',
);

/** One coin, bot or product that holds the user's money. */
export interface Holding {
  id: string;
  /** Name of the coin at the exchange. */
  coin: string;
  /** Amount of the coin, as a decimal text. */
  amount: string;
  /** Worth in US dollars, as a decimal text; absent while the coin's price is unknown. */
  usd?: string;
  bot?: { id: string; type: string; name?: string; bases: readonly string[]; quote?: string };
}

/** A group of holdings, such as the spot account or all bots. All places together make the total. */
export interface Place {
  /** A `MainGroupTypeEnum`, "in_use", "futures", or a newer word of the service. */
  type: string;
  /** Name of the place, as the service writes it. */
  title: string;
  /** Worth in US dollars, as a decimal text; absent while no price of what is there is known. */
  usd?: string;
  holdings: readonly Holding[];
  /** Number of all holdings in this place. `holdings` may list only the first of them. */
  count: number;
  hasMore: boolean;
}

export interface Holdings {
  total: string;
  places: readonly Place[];
}

/** Place for coins outside bots that are in use by orders and withdrawals. */
export const IN_USE = 'in_use';
const FUTURES = 'futures';

/** Products whose coins aren't in the spot account, with their places. A new product gets a line here. */
export const PRODUCT_PLACES: Partial<Record<BALANCE_TYPE_V2, string>> = {
  [BALANCE_TYPE_V2.DEPOSIT]: MainGroupTypeEnum.lending,
  [BALANCE_TYPE_V2.DUAL]: MainGroupTypeEnum.shark_fin,
  [BALANCE_TYPE_V2.SWAP]: FUTURES,
};

const TOO_LITTLE = new SafeDecimal('0.000000005');

function worthOf(amount: SafeDecimal, price: string | undefined): string | undefined {
  return price === undefined ? undefined : amount.mul(price).toString();
}

/** The balance service names leveraged tokens as users do. The exchange has BTC3P for BTC3L, and BTC3M for BTC3S. */
const leverageConvert = (coin: string): string => coin.replace(/(\d)L$/, '$1P').replace(/(\d)S$/, '$1M');

/** An account's balance of each coin, less debts. Amounts that round to 0 at eight decimals count as nothing. */
export function combineAccountBalances(prices: HoldingPrices, rows: readonly CoinEntry[]): Holding[] {
  return rows
    .map((row) => ({ coin: row.coin, amount: SafeDecimal.sum([row.assets, row.debts, row.unrealized_pnl]) }))
    .filter(({ amount }) => amount.abs().gte(TOO_LITTLE))
    .map(({ coin, amount }) => ({
      id: coin,
      coin: leverageConvert(coin),
      amount: amount.toString(),
      usd: worthOf(amount, prices[coin]?.price_in_usd),
    }));
}

/** Converts a bot or product. Products have no ids, so theirs consist of the page and the place there. */
function productOf(prices: HoldingPrices, entry: Entry, place: string): Holding {
  const { investment_token: coin = '', qv_order_id: id, qv_order_type: type } = entry;
  const amount = SafeDecimal.sum([entry.investment_amount, entry.profit]);
  const { customize_name: name, bases = [], quote } = entry;
  return {
    id: id ?? `${coin}/${place}`,
    coin,
    amount: amount.toString(),
    usd: worthOf(amount, prices[coin]?.price_in_usd),
    bot: id && type ? { id, type, name, bases, quote } : undefined,
  };
}

/** Holdings, most valuable first. Those without a price come last. */
export const sorted = (holdings: readonly Holding[]): Holding[] =>
  [...holdings].sort((one, other) => new SafeDecimal(other.usd ?? -1).comparedTo(one.usd ?? -1));

const isCoin = (entry: Entry): entry is Entry & CoinEntry => entry.coin !== undefined && entry.assets !== undefined;

/** Converts a group of the service's answer. Entries that are neither coins nor products only count in its total. */
function placeOf(prices: HoldingPrices, group: ReadBy<typeof readGroup>, page = ''): Place {
  const { title = '', type, list = [], has_more: hasMore = false, total_in_usdt: usd } = group;
  const products = list.filter(({ investment_token }) => investment_token !== undefined);
  const coins = list.filter(isCoin);
  const holdings = [
    ...combineAccountBalances(prices, coins),
    ...products
      .map((entry, index) => productOf(prices, entry, `${page}/${index}`))
      .filter(({ amount }) => !new SafeDecimal(amount).isZero()),
  ];
  const total = new SafeDecimal(usd ?? SafeDecimal.sum(holdings.map((each) => each.usd)));
  const isUnknown = total.isZero() && holdings.length > 0 && holdings.every((each) => each.usd === undefined);
  return {
    type,
    title,
    usd: isUnknown ? undefined : total.toString(),
    holdings: sorted(holdings),
    count: group.count ?? holdings.length,
    hasMore: hasMore && coins.length + products.length > 0,
  };
}

/** Splits the spot account into two places: coins that are free to use, and those in use by orders and withdrawals. */
function spotPlaces(prices: HoldingPrices, group: ReadBy<typeof readGroup>): [free: Place, inUse: Place] {
  const coins = (group.list ?? []).filter(isCoin);
  const free = coins.map((entry) => ({ ...entry, assets: new SafeDecimal(entry.assets).sub(entry.frozen).toString() }));
  const held = coins.map(({ coin, frozen = '0' }) => ({ coin, assets: frozen }));
  const inUse = placeOf(prices, { type: IN_USE, list: held });
  // The prices of an answer differ a little from those in its total. So the total counts only if there are more coins.
  const rest = group.has_more && group.total_in_usdt;
  const usd = rest ? new SafeDecimal(rest).sub(inUse.usd).toString() : undefined;
  return [placeOf(prices, { ...group, list: free, total_in_usdt: usd }), inUse];
}

const readAnswer = recordOf(
  {
    prices: readPrices,
    bot_account: recordOf({ detail: listOf(readGroup) }),
    trader_account: recordOf({
      detail: listOf(recordOf({ title: text, total_in_usdt: text, balances: listOf(readCoin) })),
    }),
    total_in_usdt: text,
  },
  'total_in_usdt',
);

const LEAST_SHOWN = '0.01';

/** Reads the answer with all places. Places without anything are left out. */
export function readHoldings(answer: unknown): Holdings {
  const { prices = {}, bot_account, trader_account, total_in_usdt: total } = expecting(readAnswer)(answer);
  const places = [
    ...(bot_account?.detail ?? []).flatMap((group) =>
      group.type === MainGroupTypeEnum.spot ? spotPlaces(prices, group) : [placeOf(prices, group)],
    ),
    ...(trader_account?.detail ?? []).map(({ balances, ...group }) =>
      placeOf(prices, { ...group, type: FUTURES, list: balances }),
    ),
  ];
  return {
    total,
    places: places.filter(({ holdings, usd }) => holdings.length > 0 || new SafeDecimal(usd).gte(LEAST_SHOWN)),
  };
}

const readPage = recordOf({ prices: readPrices, detail: readGroup, next_page_token: text }, 'detail');

/** Reads a page of a place. `page` is its token. */
export function readHoldingPage(answer: unknown, page: string): TokenPage<Holding> {
  const { prices = {}, detail, next_page_token } = expecting(readPage)(answer);
  const [place] = detail.type === MainGroupTypeEnum.spot ? spotPlaces(prices, detail) : [placeOf(prices, detail, page)];
  return { items: place.holdings, nextPageToken: detail.has_more ? next_page_token : undefined };
}
