import { isBotRunning } from '../orderStates';
import { parseDisplay } from '../symbolNames';
import type { WireBotRecord, WireTime } from '../wireRecords';
import { numberOf } from './readWire';

interface Coin {
  base?: string | null;
  trigger_time?: WireTime;
}

/** A portfolio coin's name against the coin that the bot pays with. */
export function coinNames(record: WireBotRecord, coin: Coin) {
  const { baseDisplay, isLeverage } = parseDisplay(coin.base, record.quote, record.exchange || undefined);
  return { base: coin.base ?? '', baseDisplay, isLeverage };
}

/** A bot waits for its trigger prices until the first of them has fired. */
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
