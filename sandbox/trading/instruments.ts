import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { Feed } from './feed';
import type { Market } from './markets';

/** Something with a price: a spot market, or a perpetual contract. By hand contracts aren't traded here. */
export interface Instrument {
  readonly exchange: string;
  readonly base: string;
  readonly quote: string;
  readonly market: Market;
}

const CONTRACT_COINS = 'BTC ETH SOL XRP DOGE ADA LTC LINK AVAX DOT BCH MATIC UNI ATOM ETC BNB'.split(' ');
/** Contracts on these are also settled in the coin itself. */
const MARGIN_COINS = ['BTC', 'ETH', 'BNB'];

/** Names end in what the contract is settled in; each kind is listed on the exchanges named here. */
const CONTRACTS = [
  { ending: '.PERP', coins: CONTRACT_COINS, quote: 'USDT', exchanges: [ExchangeID.VURUDUZ2, ExchangeID.ZORVIK_SWAP] },
  { ending: '.SWAP', coins: CONTRACT_COINS, quote: 'USDT', exchanges: [ExchangeID.ZORVIK_SWAP], hasOwnPrice: true },
  { ending: '.CMSWAP', coins: MARGIN_COINS, quote: 'USD', exchanges: [ExchangeID.ZORVIK_SWAP], hasOwnPrice: true },
];

/** A contract whose buyers pay the sellers costs a little more than its coin. */
const PREMIUM = 1.0005;

export class Instruments {
  /** Markets of the contracts that have a price of their own. It keeps close to the coin's until somebody holds it. */
  readonly contracts: readonly Market[];
  private readonly byExchange = new Map<string, Map<string, Instrument>>();

  constructor(markets: readonly Market[]) {
    for (const market of markets) {
      this.add({ exchange: ExchangeID.VURUDUZ2, base: market.base.code, quote: market.quote.code, market });
    }
    const contracts: Market[] = [];
    for (const coinMarket of markets) {
      for (const { ending, coins, quote, exchanges, hasOwnPrice } of CONTRACTS) {
        if (coinMarket.quote.code !== quote || !coins.includes(coinMarket.base.code)) continue;
        const base = coinMarket.base.code + ending;
        const market = hasOwnPrice ? contractOf(coinMarket, `${base}/${quote}`) : coinMarket;
        if (hasOwnPrice) contracts.push(market);
        for (const exchange of exchanges) this.add({ exchange, base, quote, market });
      }
    }
    this.contracts = contracts;
  }

  find(exchange: string, base: string, quote: string): Instrument | undefined {
    return this.listedOn(exchange)?.get(`${base}/${quote}`.toUpperCase());
  }

  all(exchange: string): Instrument[] {
    return [...(this.listedOn(exchange)?.values() ?? [])];
  }

  private listedOn(exchange: string): Map<string, Instrument> | undefined {
    return this.byExchange.get(exchange === ExchangeID.ZORVIK ? ExchangeID.VURUDUZ2 : exchange);
  }

  private add(instrument: Instrument): void {
    const listed = this.byExchange.get(instrument.exchange) ?? new Map<string, Instrument>();
    this.byExchange.set(instrument.exchange, listed);
    listed.set(`${instrument.base}/${instrument.quote}`, instrument);
  }
}

const contractOf = (market: Market, symbol: string): Market => ({
  ...market,
  symbol,
  feed: new Feed(market.feed, PREMIUM),
  follows: market,
});
