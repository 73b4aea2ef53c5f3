/*
 * Converts stops between the JSON text of requests and records and the fractions that positions
 * use. `readStops` refuses text of another form and rates that contradict each other; `stopsText`
 * goes the other way.
 */
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FuturesTradeStopMode, type FuturesTradeStops } from '@/lib/trade/wireFuturesTrade';
import { isRecord, UnfitField } from '../../../fields';
import { readJson } from '../../../receive';
import { decimal } from '../request';

/** Profit and loss at which a position is closed, as fractions of its margin. */
export interface Stops {
  readonly profit?: SafeDecimal;
  readonly loss?: SafeDecimal;
}

const FIELD = 'tp_sl';

/** Reads stops from the JSON text in a request. An empty text removes them. */
export function readStops(text: unknown): Stops {
  if (text === undefined || text === '') return {};
  const stops = typeof text === 'string' ? readJson(text) : undefined;
  if (!isRecord(stops) || stops.mode !== FuturesTradeStopMode.simple_rate || !isRecord(stops.data)) {
    throw new UnfitField(FIELD, 'stops as JSON text');
  }
  const rate = (name: string) => {
    const value = decimal(stops.data as Record<string, unknown>, name);
    // A rate of 0 means that there is no stop on this side.
    return value.isZero() ? undefined : value;
  };
  const [profit, loss] = [rate('profit_rate'), rate('loss_rate')];
  // A rate of -1 would be the loss of the whole margin.
  if (loss?.lte(-1)) throw new UnfitField(FIELD, 'a loss that leaves something of the margin');
  // The loss may lie above zero: 0.05 with a profit of 0.1 closes the position while it still has
  // a gain.
  if (profit && loss?.gte(profit)) throw new UnfitField(FIELD, 'a loss below the profit');
  return { profit, loss };
}

export function stopsText({ profit, loss }: Stops): string {
  if (!profit && !loss) return '';
  const stops: FuturesTradeStops = {
    mode: FuturesTradeStopMode.simple_rate,
    data: { profit_rate: profit?.toString() ?? '', loss_rate: loss?.toString() ?? '' },
  };
  return JSON.stringify(stops);
}
