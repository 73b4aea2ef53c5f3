/*
 * Serves the rank list of coins, single coins, their descriptions and the worth of the market as a
 * whole. The trading state is looked up anew in each request that needs prices, so answers follow
 * the simulated exchange as it stands then. The list and the single lookup share one sorted set of
 * coins, made of the dollar markets and a few fixed entries, while the total counts the dollar
 * markets alone.
 */
import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { servicePath } from '@/lib/common/wireHosts';
import { Refusal, type Service } from '../service';
import { COIN_TEXTS } from '../trading/coinTexts';
import { tradingOf } from '../trading/current';
import type { Market } from '../trading/markets';
import type { Trading } from '../trading/trading';

const USUAL_LIMIT = 100;
const UNKNOWN_COIN = -1;

const MILLION = 1_000_000;
/**
 * Coins in circulation, by code. A code that is missing here gives undefined, which is what makes
 * supplyOf() fall back on its estimate.
 */
const SUPPLY: Partial<Record<string, number>> = {
  BTC: 19.7 * MILLION,
  ETH: 120 * MILLION,
  SOL: 462 * MILLION,
  XRP: 55_900 * MILLION,
  USDC: 33_400 * MILLION,
  DOGE: 144_800 * MILLION,
  ADA: 35_700 * MILLION,
  SHIB: 589_260_000 * MILLION,
  AVAX: 394 * MILLION,
  DOT: 1430 * MILLION,
  LINK: 608 * MILLION,
  BCH: 19.7 * MILLION,
  LTC: 74.8 * MILLION,
  UNI: 600 * MILLION,
  PEPE: 420_690_000 * MILLION,
};
/** Days of turnover that make the value of a coin whose supply isn't in the table. */
const TURNOVERS = 25;

interface Coin {
  symbol: string;
  name: string;
  circulate: number;
  price: number;
  change_percent: number;
}

/** Large coins that aren't traded here; the market of coins is larger than the exchange. */
const ELSEWHERE: Coin[] = [
  { symbol: 'TRX', name: 'TRON', circulate: 87_300 * MILLION, price: 0.131, change_percent: 0.0064 },
  { symbol: 'XMR', name: 'Monero', circulate: 18.4 * MILLION, price: 161.2, change_percent: -0.0117 },
];

/** Coins with their worth altogether, in US dollars, and their rank by that. */
export const coinCap: Service = (routes, exchange) => {
  const host = servicePath('coinCapHost');

  // Sorts a new array, so ELSEWHERE keeps its order. Ranks are given before the list is cut or
  // searched, so a coin has the same rank in both answers.
  const ranked = () =>
    [...tradedCoins(tradingOf(exchange)), ...ELSEWHERE]
      .sort((one, other) => other.price * other.circulate - one.price * one.circulate)
      .map((coin, index) => ({ rank: index + 1, ...coin }));
  routes.get(`${host}/query_coin_market_cap_list`, ({ query }) =>
    ranked().slice(0, Number(query.limit) || USUAL_LIMIT),
  );
  routes.get(`${host}/query_coin_market_cap`, ({ query }) => {
    const coin = ranked().find(({ symbol }) => symbol === query.symbol);
    if (!coin) throw new Refusal(UNKNOWN_COIN, `Nothing is known about ${query.symbol}`);
    return coin;
  });
  routes.get(`${servicePath('tickerHost')}/get_coin_basic_info`, ({ query }) => {
    const text = COIN_TEXTS[query.symbol ?? ''];
    if (!text) throw new Refusal(UNKNOWN_COIN, `Nothing is known about ${query.symbol}`);
    // A description may be a plain string, which counts as English. Languages without a text are
    // answered as empty strings, so all four fields are there.
    const { en, zh = '', tw = '', ko = '' } = typeof text === 'string' ? { en: text } : text;
    return { en_descriptions: en, zh_descriptions: zh, tw_descriptions: tw, ko_descriptions: ko };
  });

  routes.get(`${host}/query_coin_market_cap_total_value`, () => {
    const trading = tradingOf(exchange);
    const total = (daysAgo: number) =>
      dollarMarkets(trading).reduce((sum, market) => sum + supplyOf(market) * priceAt(trading, market, daysAgo), 0);
    const now = total(0);
    // A fraction, not a percentage: a total of 210 now against 200 then gives 210 / 200 - 1 =
    // 0.05.
    const change = (days: number) => Number((now / total(days) - 1).toFixed(6));
    return {
      cap_total: Math.round(now),
      cap_change_percent_24h: change(1),
      cap_change_percent_7d: change(7),
      cap_change_percent_30d: change(30),
    };
  });
};

/**
 * One quote currency keeps the sums in dollars and keeps a coin from counting again for its
 * markets against other coins.
 */
const dollarMarkets = ({ markets }: Trading): Market[] =>
  markets.filter(({ base, quote }) => quote.code === 'USDT' && !base.milliOf);

/**
 * With a turnover of 1,000,000 and a price of 2, the estimate is 1,000,000 * 25 / 2 = 12,500,000
 * coins.
 */
const supplyOf = ({ base }: Market): number =>
  SUPPLY[base.code] ?? Math.round((base.turnover * TURNOVERS) / base.price);

/**
 * The feed's prices are scaled by the market's decimals: 300000 with two decimals is 3000.
 */
const priceAt = (trading: Trading, { feed, priceDecimals }: Market, daysAgo: number): number =>
  feed.price(trading.second() - daysAgo * DAY_IN_SECONDS) / 10 ** priceDecimals;

const tradedCoins = (trading: Trading): Coin[] =>
  dollarMarkets(trading).map((market) => ({
    symbol: market.base.code,
    name: market.base.name,
    circulate: supplyOf(market),
    price: Number(trading.price(market)),
    change_percent: Number(trading.ticker(market).change),
  }));
