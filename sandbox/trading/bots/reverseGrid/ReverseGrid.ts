import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotCalls } from '../Bot';
import { gridData } from '../spotGrid/gridData';
import { RangeGrid } from '../spotGrid/RangeGrid';
import { releaseProfit, spotGridCalls } from '../spotGrid/spotGridCalls';

/** Sells coins high and buys them back low: it is paid for in the base coin, and earns more of it. */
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
