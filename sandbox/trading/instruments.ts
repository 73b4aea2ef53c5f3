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
  /** Whose price tells what an open contract is worth: people trade these contracts by hand. */
  readonly mark?: Market;
}

interface ContractKind {
  /** Names end in what the contract is settled in. */
  readonly ending: string;
  readonly coins: readonly string[];
  /** The pairs whose price the contracts follow. */
  readonly quote: string;
  /** Where that isn't the quote coin. */
  readonly settledIn?: Coin;
  readonly exchanges: readonly string[];
  /** What the contract usually costs, of its coin's price. */
  readonly premium: number;
  readonly isTradedByHand?: boolean;
}

const CONTRACT_COINS = 'BTC ETH SOL XRP DOGE ADA LTC LINK AVAX DOT BCH MATIC UNI ATOM ETC BNB'.split(' ');
/** Contracts on these are also settled in the coin itself. */
const MARGIN_COINS = ['BTC', 'ETH', 'BNB'];
/** A contract whose buyers pay the sellers costs a little more than its coin. */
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
  /** Markets of the contracts. Their prices keep close to the coin's until somebody holds them. */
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
