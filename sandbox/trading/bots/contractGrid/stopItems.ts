/*
 * Translates between the trigger items on the wire and the stops of a grid's plan. Reading turns
 * each item into a partial plan and merges these into one change; writing lists the stops that are
 * set. Both directions match names through `STOPS`, while a condition can be read but is not
 * listed.
 */
import type { WireTriggerItem } from '@/lib/trade/wireBotAnswers';
import { isRecord } from '../../../fields';
import { Refusal } from '../../../service';
import { UNKNOWN_BOT } from '../Bot';
import { readCondition } from '../newBot';
import { type Body, text } from '../request';
import { readStop } from '../spotGrid/spotPlan';
import type { ContractPlan } from './ContractGrid';

const STOPS = { 'stop-profit': 'profitStop', 'stop-loss': 'lossStop' } as const;

type Stops = Partial<Pick<ContractPlan, 'profitStop' | 'lossStop' | 'condition'>>;
type Stopped = Stops & Pick<ContractPlan, 'contract'>;

/** Reads the changed stops from a request's list. An item without a price removes its stop. */
export function readStops(plan: Stopped, list: unknown, price: number): Stops {
  if (!Array.isArray(list)) throw new Refusal(UNKNOWN_BOT, 'There is nothing to change');
  // Of two items with the same type, the later one wins; an empty list gives an empty change.
  return Object.assign({}, ...list.filter(isRecord).map((item) => readItem(plan, item, price)));
}

function readItem(plan: Stopped, item: Body, now: number): Stops {
  const type = text(item, 'type');
  const price = item.value ?? item.price;
  if (type === 'condition') {
    if (!plan.condition) throw new Refusal(UNKNOWN_BOT, 'The bot waits for no price');
    const condition = readCondition(plan.contract.market, now, { condition: price });
    return condition ? { condition } : {};
  }
  if (type !== 'stop-profit' && type !== 'stop-loss') throw new Refusal(UNKNOWN_BOT, `${type} can't be changed`);
  const name = STOPS[type];
  const earlier = plan[name];
  // The keys start with the prefix that `readStop` gets below. Type and delay fall back to the
  // earlier stop, but the upper price comes from the item alone.
  const stop = {
    stop: price,
    stop_high: item.stop_high_price,
    stop_type: item.stop_type ?? earlier?.type,
    stop_delay: item.stop_delay ?? earlier?.delay,
  };
  // The key is set even when no stop was read: `Object.assign` copies undefined values too, which
  // tells a removed stop from an untouched one.
  return { [name]: readStop(stop, 'stop') };
}

export function stopItems(plan: Stops): WireTriggerItem[] {
  return Object.entries(STOPS).flatMap(([type, name]) => {
    const stop = plan[name];
    if (!stop) return [];
    const { value, high, type: stopType, delay } = stop;
    return [
      {
        type,
        price: value.toString(),
        stop_high_price: high?.toString() ?? '',
        stop_type: stopType,
        stop_delay: delay,
      },
    ];
  });
}
