import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import type { Market } from './markets';

/** Something with a price: a spot market, or a perpetual contract that follows one. Contracts aren't traded here. */
export interface Instrument {
  readonly exchange: string;
  readonly base: string;
  readonly quote: string;
  readonly market: Market;
}

const CONTRACT_COINS = 'BTC ETH SOL XRP DOGE ADA LTC LINK AVAX DOT BCH MATIC UNI ATOM ETC'.split(' ');

/** Names end in what the contract is settled in; each kind is listed on the exchanges named here. */
const CONTRACTS = [
  { ending: '.PERP', quote: 'USDT', exchanges: [ExchangeID.VURUDUZ2, ExchangeID.ZORVIK_SWAP] },
  { ending: '.SWAP', quote: 'USDT', exchanges: [ExchangeID.ZORVIK_SWAP] },
  { ending: '.CMSWAP', quote: 'USD', exchanges: [ExchangeID.ZORVIK_SWAP] },
];

export class Instruments {
  private readonly byExchange = new Map<string, Map<string, Instrument>>();

  constructor(markets: readonly Market[]) {
    for (const market of markets) {
      this.add({ exchange: ExchangeID.VURUDUZ2, base: market.base.code, quote: market.quote.code, market });
    }
    for (const market of markets) {
      if (!CONTRACT_COINS.includes(market.base.code)) continue;
      for (const { ending, quote, exchanges } of CONTRACTS) {
        if (market.quote.code !== quote) continue;
        for (const exchange of exchanges) this.add({ exchange, base: market.base.code + ending, quote, market });
      }
    }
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
