import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotCalls } from '../Bot';
import { gridData } from '../spotGrid/gridData';
import { RangeGrid } from '../spotGrid/RangeGrid';
import { releaseProfit, spotGridCalls } from '../spotGrid/spotGridCalls';

/**
 * Reverse grid: sells coins at high prices and buys them back at low ones. The user pays it in the base coin, and it
 * earns more of that coin.
 */
export class ReverseGrid extends RangeGrid {
  readonly calls: BotCalls = { ...spotGridCalls(this), 'POST transfer': releaseProfit(this) };

  override get earnsBase(): boolean {
    return true;
  }

  override extractable(): SafeDecimal {
    return this.undrawn();
  }

  protected data(): object {
    return gridData(this);
  }
}
