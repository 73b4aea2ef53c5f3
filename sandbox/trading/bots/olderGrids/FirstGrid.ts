import type { WireFirstGridData } from '@/lib/trade/wireGridData';
import type { Market } from '../../markets';
import type { BotDesk } from '../Bot';
import { firstGridData } from '../spotGrid/firstGridData';
import { written } from '../spotGrid/gridData';
import { coinsNeeded, type GridRange, ladder } from '../spotGrid/ladder';
import { type Coins, coinsOfOwner } from '../spotGrid/ownerCoins';
import { RangeGrid } from '../spotGrid/RangeGrid';
import { spotGridCalls } from '../spotGrid/spotGridCalls';

/** Factor on the needed coins, for the fees and the price change of the first order. */
const MARGIN = '1.005';

/** First generation of grids: users chose the amount per order, and the bot took the coins needed for that. */
export class FirstGrid extends RangeGrid {
  readonly calls = spotGridCalls(this);

  protected data(): WireFirstGridData {
    const { market, plan, volume, work } = this;
    return {
      ...firstGridData(this),
      status: this.step,
      reason_by: this.closeReason,
      top: market.tick.mul(plan.range.top).toString(),
      bottom: market.tick.mul(plan.range.bottom).toString(),
      row: plan.range.row,
      per_volume: market.lot.mul(plan.volume ?? volume).toString(),
      grid_profit: written(work.profit.add(work.fees)),
    };
  }

  /** Works out the coins again, as the price and the user's balance may have changed. */
  protected override coinsForRetry(): Coins {
    return coinsFor(this.desk, this.market, this.origin.userId, this.plan.range, this.plan.volume ?? 0);
  }
}

/** Coins of the user that a grid with this volume per order needs at the current price. */
export function coinsFor(desk: BotDesk, market: Market, userId: string, range: GridRange, volume: number): Coins {
  const price = desk.matching.price(market);
  const { base, quote } = coinsNeeded(market, ladder(range), price, volume);
  return coinsOfOwner(desk, userId, market, market.tick.mul(price), {
    base: base.mul(MARGIN),
    quote: quote.mul(MARGIN),
  });
}
