import { isBotRunning } from '../orderStates';
import { parseDisplay } from '../symbolNames';
import type { WireBotRecord, WireTime } from '../wireRecords';
import { numberOf } from './readWire';

interface Coin {
  base?: string | null;
  trigger_time?: WireTime;
}

/** Names of a coin in a portfolio, read together with the quote coin of the bot. */
export function coinNames(record: WireBotRecord, coin: Coin) {
  const { baseDisplay, isLeverage } = parseDisplay(coin.base, record.quote, record.exchange || undefined);
  return { base: coin.base ?? '', baseDisplay, isLeverage };
}

/** Trigger state of a portfolio bot. The bot waits until the first of its coins reaches its trigger price. */
export function portfolioTrigger<C extends Coin>(
  record: WireBotRecord,
  coins: C[],
  hasCondition: (coin: C) => boolean,
) {
  const isCondition = coins.some(hasCondition);
  const fired = isCondition ? coins.find((coin) => (coin.trigger_time ?? null) !== null) : undefined;
  return {
    isCondition,
    isConditionAndNotTriggered: isCondition && !fired && isBotRunning(record.status),
    conditionTriggered: fired !== undefined,
    triggerTime: numberOf(fired?.trigger_time),
  };
}
