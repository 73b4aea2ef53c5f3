import type { WireSlicedOrderData } from '@/lib/trade/wireBotData';
import type { BotCalls } from '../Bot';
import { slicedData, timedCalls } from '../timed/timedCalls';
import { RecurringBuy } from './RecurringBuy';
import { pauseCalls } from './recurringBuyCalls';

/**
 * First generation of recurring buys, which the app can't start any more. The user can pause it, but can't change its
 * settings.
 */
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
