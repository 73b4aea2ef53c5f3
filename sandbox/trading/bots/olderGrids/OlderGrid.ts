import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotCalls } from '../Bot';
import { gridData } from '../spotGrid/gridData';
import { RangeGrid } from '../spotGrid/RangeGrid';
import { releaseProfit, spotGridCalls } from '../spotGrid/spotGridCalls';

/** Second generation of grids: the user can take profit out, but can't change the price range. */
export class OlderGrid extends RangeGrid {
  readonly calls: BotCalls = { ...spotGridCalls(this), 'POST transfer': releaseProfit(this) };

  override extractable(): SafeDecimal {
    return this.undrawn();
  }

  protected data(): object {
    return gridData(this);
  }
}
