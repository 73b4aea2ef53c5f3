import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { Refusal } from '../../service';
import { type Tier, tiersIn } from '../contractTerms';
import type { Instruments } from '../instruments';
import type { Market } from '../markets';

/** A perpetual contract that people trade by hand. */
export interface Contract {
  /** Name of the contract with its quote coin, such as "BTC.PERP/USDT". */
  readonly symbol: string;
  /** Name of the contract alone, such as "BTC.PERP". */
  readonly base: string;
  /** Coin in which the contract is settled. */
  readonly quote: string;
  /** Market with the price at which the contract is bought and sold. */
  readonly market: Market;
  /** Market with the price at which positions are valued, and closed by force. */
  readonly mark: Market;
  readonly tiers: readonly Tier[];
}

const UNKNOWN_CONTRACT = -100;

export class Contracts {
  readonly all: readonly Contract[];

  constructor(instruments: Instruments) {
    this.all = instruments.all(ExchangeID.ZORVIK_SWAP).flatMap(({ base, quote, market, mark }) => {
      return mark ? [{ symbol: market.symbol, base, quote, market, mark, tiers: tiersIn(market.quote) }] : [];
    });
  }

  find(symbol: unknown): Contract | undefined {
    return this.all.find((contract) => contract.symbol === symbol);
  }

  /** The contract that a request names; an unknown one is refused. */
  named(symbol: unknown): Contract {
    const contract = this.find(symbol);
    if (!contract) throw new Refusal(UNKNOWN_CONTRACT, `There is no contract ${symbol}`);
    return contract;
  }
}
