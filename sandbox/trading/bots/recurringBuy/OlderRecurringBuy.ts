import type { WireSlicedOrderData } from '@/lib/trade/wireBotData';
import type { BotCalls } from '../Bot';
import { slicedData, timedCalls } from '../timed/timedCalls';
import { RecurringBuy } from './RecurringBuy';
import { pauseCalls } from './recurringBuyCalls';

/** The first generation, which nobody starts any more: it can be paused, but nothing else changes. */
export class OlderRecurringBuy extends RecurringBuy {
  override get calls(): BotCalls {
    return { ...timedCalls(this), ...pauseCalls(this) };
  }

  protected override timeToTell(): number {
    return Math.floor(this.now() / 1000) * 1000;
  }

  protected override data(): WireSlicedOrderData {
    const { interval, perVolume } = this.rules;
    return { ...slicedData(this), interval, per_volume: perVolume.toString() };
  }
}
