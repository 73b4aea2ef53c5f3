import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { type Coin, PLAY_MONEY } from './coins';
import { Feed } from './feed';
import type { Market } from './markets';

/** Something with a price: a spot market, or a perpetual contract. */
export interface Instrument {
  readonly exchange: string;
  readonly base: string;
  readonly quote: string;
  readonly market: Market;
  /** Market whose price values open positions; only set for contracts that users trade by hand. */
  readonly mark?: Market;
}

interface ContractKind {
  /** End of the contracts' names, which stands for what they are settled in. */
  readonly ending: string;
  readonly coins: readonly string[];
  /** Quote coin of the pairs whose price the contracts follow. */
  readonly quote: string;
  /** Coin that the contracts are settled in, where it isn't `quote`. */
  readonly settledIn?: Coin;
  readonly exchanges: readonly string[];
  /** Usual ratio of the contract's price to its coin's. */
  readonly premium: number;
  readonly isTradedByHand?: boolean;
}

const CONTRACT_COINS = 'BTC ETH SOL XRP DOGE ADA LTC LINK AVAX DOT BCH MATIC UNI ATOM ETC BNB'.split(' ');
/** Coins that also have contracts settled in the coin itself. */
const MARGIN_COINS = ['BTC', 'ETH', 'BNB'];
/** Ratio of a contract's price to its coin's. Where buyers pay the sellers, the contract costs a little more. */
const PREMIUM = 1.0005;

const swaps = { exchanges: [ExchangeID.ZORVIK_SWAP], premium: PREMIUM };
const perpetuals = {
  ending: '.PERP',
  exchanges: [ExchangeID.VURUDUZ2, ExchangeID.ZORVIK_SWAP],
  premium: 1,
  isTradedByHand: true,
};

const CONTRACTS: readonly ContractKind[] = [
  { ...perpetuals, coins: CONTRACT_COINS, quote: 'USDT' },
  { ...perpetuals, coins: ['ETH'], quote: 'BTC' },
  { ...perpetuals, coins: ['BTC'], quote: 'USDT', settledIn: PLAY_MONEY },
  { ...swaps, ending: '.SWAP', coins: CONTRACT_COINS, quote: 'USDT' },
  { ...swaps, ending: '.CMSWAP', coins: MARGIN_COINS, quote: 'USD' },
];

export class Instruments {
  /** Markets of the contracts. Each price stays close to the coin's until somebody holds it. */
  readonly contracts: readonly Market[];
  private readonly byExchange = new Map<string, Map<string, Instrument>>();

  constructor(markets: readonly Market[]) {
    for (const market of markets) {
      this.add({ exchange: ExchangeID.VURUDUZ2, base: market.base.code, quote: market.quote.code, market });
    }
    const contracts: Market[] = [];
    for (const coinMarket of markets) {
      for (const kind of CONTRACTS) {
        if (coinMarket.quote.code !== kind.quote || !kind.coins.includes(coinMarket.base.code)) continue;
        const base = coinMarket.base.code + kind.ending;
        const market = contractOf(coinMarket, base, kind);
        const quote = market.quote.code;
        const mark = kind.isTradedByHand ? coinMarket : undefined;
        contracts.push(market);
        for (const exchange of kind.exchanges) this.add({ exchange, base, quote, market, mark });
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

const contractOf = (market: Market, base: string, { settledIn = market.quote, premium }: ContractKind): Market => ({
  ...market,
  symbol: `${base}/${settledIn.code}`,
  quote: settledIn,
  feed: new Feed(market.feed, premium),
  follows: market,
});
