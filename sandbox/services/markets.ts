/*
 * Answers requests for market data from the current trading state, which is asked anew at each
 * call. Spot routes describe markets directly, while contract routes go through instruments, whose
 * base carries an ending such as .PERP and which point to the underlying market. Both take their
 * precision and limits from spotMarket, so a change there reaches the futures lists as well.
 * Trading time and candle times are in seconds, and most lookups that find nothing give an empty
 * answer rather than a refusal.
 */
import { servicePath } from '@/lib/common/wireHosts';
import type { WireFuturesMarket } from '@/lib/futures/wireFuturesRecords';
import { KLINE_INTERVALS, type KlineInterval } from '@/lib/quotation/wire';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { SymbolStatus } from '@/lib/trade/wireFunds';
import { isRecord } from '../fields';
import type { Service } from '../service';
import { candleStart, candles, SECONDS } from '../trading/candles';
import { PLAY_MONEY } from '../trading/coins';
import { CONTRACT_FEE, CONTRACT_MAKER_FEE, LIQUIDATION_FEE } from '../trading/contractTerms';
import { tradingOf } from '../trading/current';
import { averageFundingRate, lastFundingRate, nextFundingTime } from '../trading/funding';
import { LIMIT_IMPACT, MARKET_IMPACT } from '../trading/futures/orderRules';
import type { Instrument } from '../trading/instruments';
import { limitsOf } from '../trading/limits';
import type { Market } from '../trading/markets';
import { MAKER_FEE, TAKER_FEE } from '../trading/orders';
import { dollarText } from '../trading/quotationStreams';

const MOST_CANDLES = 1500;

/**
 * Interval of the candles whose closing prices make up a price line, by the number that requests have for the line's
 * period.
 */
const LINE_INTERVALS: Readonly<Record<string, KlineInterval>> = { 1: '1h', 2: '4h', 3: '12h', 4: '1d' };

/** Data that anybody may know: markets, prices, candles, funding rates. */
export const markets: Service = (routes, exchange) => {
  const publicApi = servicePath('publicApiHost');
  const trade = servicePath('tradeServiceHost');
  const trading = () => tradingOf(exchange);
  // The dot in an ending matters: BTC.CMSWAP ends in SWAP but not in .SWAP, so the two kinds of
  // swaps stay apart.
  const contracts = (...endings: string[]) =>
    trading()
      .instruments.all(ExchangeID.ZORVIK_SWAP)
      .filter(({ base }) => endings.some((ending) => base.endsWith(ending)));

  for (const path of ['/spot_markets_us/', '/spot_markets/']) {
    routes.get(publicApi + path, () => trading().markets.map(spotMarket));
  }
  routes.get(`${publicApi}/future_markets/`, () => contracts('.PERP').map(futuresMarket));
  routes.get(`${publicApi}/swap_markets`, () =>
    contracts('.SWAP', '.CMSWAP').map(({ base, quote, market }) => {
      const { precision, limits } = spotMarket(market);
      return { symbol: `${base}/${quote}`, base, quote, precision, limits };
    }),
  );

  routes.get(`${publicApi}/symbol_status/`, ({ query }) => {
    const [base, quote] = (query.symbol ?? '').split('/');
    const market = trading().marketOf({ base, quote });
    return { symbol: market.symbol, state: market.state };
  });
  routes.get(`${publicApi}/symbols_status/`, () =>
    trading()
      .markets.filter(({ state }) => state !== SymbolStatus.normal)
      .map(({ symbol, state }) => ({ symbol, state })),
  );
  routes.get(`${publicApi}/swap_last_funding_rate/`, ({ query }) => {
    // Takes the contract ending out, so BTC.PERP/USDT is looked up as BTC/USDT. A symbol without
    // an ending passes unchanged.
    const market = trading().market((query.symbol ?? '').replace(/\.(PERP|SWAP|CMSWAP)\//, '/'));
    if (!market) return [];
    const now = trading().second();
    return [{ last_funding_rate: String(lastFundingRate(market, now)), next_funding_time: nextFundingTime(now) }];
  });
  // The symbol and base are those of the underlying market, without the ending: the base BTC.SWAP
  // is told as BTC. That is why the two kinds of swaps have separate routes.
  const fundingRates = (instruments: Instrument[]) =>
    instruments.map(({ quote, market }) => {
      const now = trading().second();
      const average = (days: number) => averageFundingRate(market, now, days).toFixed(8);
      return {
        symbol: `${market.base.code}/${quote}`,
        base: market.base.code,
        quote,
        last_funding_fee_rate: String(lastFundingRate(market, now)),
        next_funding_fee_time: nextFundingTime(now),
        average_1day: average(1),
        average_7days: average(7),
        average_30days: average(30),
        average_180days: average(180),
      };
    });
  routes.get(`${trade}/orders/funding_fee_rates/`, () => fundingRates(contracts('.SWAP')));
  routes.get(`${trade}/orders/coin_margined_funding_fee_rates/`, () => fundingRates(contracts('.CMSWAP')));

  routes.get(`${publicApi}/sapi/v1/fee_rate/`, () => [{ maker: MAKER_FEE, taker: TAKER_FEE }], { signed: true });
  routes.get(
    `${trade}/order/user_fee`,
    ({ query }) =>
      trading().futures.contracts.find(query.pair?.replace('_', '/'))
        ? { maker_fee_rate: CONTRACT_MAKER_FEE, taker_fee_rate: CONTRACT_FEE }
        : { maker_fee_rate: MAKER_FEE, taker_fee_rate: TAKER_FEE },
    { tokens: 'access' },
  );

  routes.get(
    `${servicePath('FMHost')}/dual/index/`,
    ({ query }) => ({
      indexes: (query.base_quote ?? '').split(',').flatMap((name) => {
        const market = trading().market(name.replace('_', '/'));
        // An unknown name is left out, so the answer can be shorter than the request. Readers must
        // match entries by base and quote, not by position.
        if (!market) return [];
        return [{ base: market.base.code, quote: market.quote.code, index: trading().price(market).toString() }];
      }),
    }),
    { tokens: 'accessAndSpot' },
  );

  routes.post(`${servicePath('tickerHost')}/get_tickers_index`, ({ body }) => {
    const pairs = Array.isArray(body.mbq) ? body.mbq.filter(isRecord) : [];
    // The default exchange applies only if the field is absent. Pairs without an instrument are
    // dropped, so here too positions may shift.
    return pairs.flatMap(({ market: exchangeId = ExchangeID.VURUDUZ2, base, quote }) => {
      const instrument = trading().instruments.find(String(exchangeId), String(base), String(quote));
      if (!instrument) return [];
      const { price, change, high, low, volume, quoteVolume } = trading().ticker(instrument.market);
      return [
        {
          market: instrument.exchange,
          base: instrument.base,
          quote: instrument.quote,
          full_name: instrument.market.base.name,
          price: Number(price),
          fiat: Number(dollarText(trading(), instrument.market, price)),
          change_percent: Number(change),
          high: Number(high),
          low: Number(low),
          volume: Number(volume),
          volume_to: Number(quoteVolume),
        },
      ];
    });
  });

  routes.get(
    `${servicePath('klineHost')}/query_unite_candle_data`,
    ({ query }) => {
      const instrument = trading().instruments.find(query.market ?? '', query.base ?? '', query.quote ?? '');
      // An unknown interval is read as one minute, whereas the price line below answers it with an
      // error.
      const interval = KLINE_INTERVALS.find((known) => known === query.interval) ?? '1m';
      if (!instrument) return { history_price: [], pre_has_more: false };
      const { market } = instrument;
      const now = trading().second();
      // An end that is absent, zero or not a number becomes now, and a later one is cut to now.
      const to = Math.min(Number(query.end) || now, now);
      // The latest of three bounds wins: the requested start, the listing, and 1500 candles before
      // the end. For 1m that last bound is 1500 × 60 = 90,000 seconds, so a longer request loses
      // its oldest part.
      const from = Math.max(Number(query.start) || 0, market.listedAt, to - MOST_CANDLES * SECONDS[interval]);
      // Candles hold prices as whole steps: with two decimals, 6000012 becomes 60000.12. Rounding
      // after the division removes stray binary digits.
      const price = (steps: number) => Number((steps / 10 ** market.priceDecimals).toFixed(market.priceDecimals));
      // The start is aligned to its candle before pre_has_more compares it with the listing. Once
      // the first candle reaches back to the listing, nothing older is promised and paging ends.
      return {
        history_price: candles(market, interval, { from, to, now }).map(({ date, open, high, low, close, volume }) => ({
          date,
          open: price(open),
          high: price(high),
          low: price(low),
          close: price(close),
          volume: Number(volume.toFixed(market.amountDecimals)),
        })),
        pre_has_more: candleStart(interval, from) > market.listedAt,
      };
    },
    { plain: true },
  );

  routes.get(
    `${servicePath('klineHost')}/query_merge_candle_data`,
    ({ query }) => {
      const instrument = trading().instruments.find(query.market ?? '', query.base ?? '', query.quote ?? '');
      const interval = LINE_INTERVALS[query.interval ?? ''];
      // A failure is told in the body by error_code 1, with an empty list, and not thrown as a
      // Refusal. Success has the same fields with code 0.
      if (!instrument || !interval) return { error_code: 1, error_message: 'No such price line', history_price: [] };
      const { market } = instrument;
      const now = trading().second();
      // Only the listing bounds the start here; MOST_CANDLES doesn't apply to price lines.
      const span = { from: Math.max(Number(query.start) || 0, market.listedAt), to: Number(query.end) || now, now };
      const history = candles(market, interval, span).map(({ date, close }) => ({
        date,
        close: Number((close / 10 ** market.priceDecimals).toFixed(market.priceDecimals)),
      }));
      return { error_code: 0, error_message: '', history_price: history };
    },
    { plain: true },
  );
};

function spotMarket(market: Market) {
  const { symbol, base, quote, priceDecimals, amountDecimals, minCost, isNew, listedAt } = market;
  const { limitAmount, marketAmount, spending } = limitsOf(market);
  // The listing time goes from seconds to milliseconds. Costs have 4 decimals if the quote coin is
  // worth exactly one dollar, and 8 otherwise. The smallest price is one step, so two decimals
  // give 0.01, and a maximum of null means that no upper limit is told. Limits for market orders
  // go out under the name dumping.
  return {
    symbol,
    base: base.code,
    quote: quote.code,
    display_name: symbol,
    active: true,
    tags: isNew ? ['new_listing'] : [],
    listing_time: listedAt * 1000,
    precision: { price: priceDecimals, amount: amountDecimals, cost: quote.price === 1 ? 4 : 8 },
    limits: {
      amount: limitAmount,
      price: { min: Number(`1e-${priceDecimals}`), max: null },
      cost: { min: minCost, max: null },
      spending,
      dumping: marketAmount,
    },
  };
}

/**
 * Retells the underlying market in the futures format, where limits are texts instead of numbers
 * and the dumping limits become those of market orders. The symbol keeps the contract ending but
 * the display symbol drops it: BTC.PERP/USDT is shown as BTC_USDT, and a quote in play money is
 * shown as ZUSD.
 */
function futuresMarket({ base, quote, market }: Instrument): WireFuturesMarket {
  const { limits, precision } = spotMarket(market);
  return {
    symbol: `${base}/${quote}`,
    base,
    quote,
    display_symbol: `${market.base.code}_${quote === PLAY_MONEY.code ? 'ZUSD' : quote}`,
    tags: [],
    quote_precision: precision.price,
    base_precision: precision.amount,
    spending_precision: precision.cost,
    min_qty_limit: String(limits.amount.min),
    max_qty_limit: String(limits.amount.max),
    min_notional: String(limits.cost.min),
    max_spending: String(limits.spending.max),
    min_qty_market: String(limits.dumping.min),
    max_qty_market: String(limits.dumping.max),
    liquidation_fee_rate: LIQUIDATION_FEE,
    max_impact_limit: String(LIMIT_IMPACT),
    max_impact_market: String(MARKET_IMPACT),
  };
}
