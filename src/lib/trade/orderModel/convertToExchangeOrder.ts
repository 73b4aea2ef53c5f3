import { getTradeDependencyInstance, LogLevel } from '@/lib/common/dependency';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { parseDisplay } from '../symbolNames';
import { ExchangeID } from '../wireExchangeIds';
import type { WireHedgeGridData } from '../wireGridData';
import { ExchangeOrderType } from '../wireOrderTypes';
import type { WireBotRecord } from '../wireRecords';
import { _convertToExternalOrderInfo, botData } from './botFacts';
import { BOT_KINDS, type BotOrder, type ExchangeOrder, isBotType } from './ExchangeOrder';
import { convertSpotOrder, type SpotOrderSource } from './spotOrders';

type HedgeGridBot = WireBotRecord<WireHedgeGridData>;

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** Converts a hedge grid, whose record names its pair inside its two halves. */
export function gridV4FuturesHedgeGridToExchangeOrder({
  data: record,
}: {
  data: HedgeGridBot;
}): BotOrder<typeof ExchangeOrderType.gridV4FuturesHedgeGrid> | undefined {
  const data = botData(record);
  if (Object.keys(data).length === 0) return undefined;
  const half = data.long ?? data.short;
  const bot = { ...record, base: half?.base ?? record.base, quote: half?.quote ?? record.quote };
  return {
    ..._convertToExternalOrderInfo(bot, parseDisplay(bot.base, bot.quote, ExchangeID.VURUDUZ2).baseDisplay, false),
    orderType: ExchangeOrderType.gridV4FuturesHedgeGrid,
    originOrderData: bot,
    exchangeGridV4FuturesHedgeGridOrder: BOT_KINDS[ExchangeOrderType.gridV4FuturesHedgeGrid].convert(bot),
  };
}

function convertBot(record: WireBotRecord): BotOrder | undefined {
  const orderType: string | undefined = record.qv_order_type;
  if (!isBotType(orderType)) return undefined;
  if (orderType === ExchangeOrderType.gridV4FuturesHedgeGrid) {
    return gridV4FuturesHedgeGridToExchangeOrder({ data: record as HedgeGridBot });
  }
  const { field, convert } = BOT_KINDS[orderType];
  const { baseDisplay, isLeverage } = parseDisplay(record.base, record.quote, record.exchange || undefined);
  // `BOT_KINDS` pairs each type with its field and its converter. The compiler can't follow that through a variable, so
  // the result needs a cast.
  return {
    ..._convertToExternalOrderInfo(record, baseDisplay, isLeverage),
    orderType,
    originOrderData: record,
    [field]: convert(record as never),
  } as unknown as BotOrder;
}

/**
 * Converts a bot record or an exchange order; nothing for an unknown type. An unreadable record gives nothing either,
 * so that the rest of its list still shows. That is logged: the owner misses a live bot.
 */
export function convertToExchangeOrder(record: unknown, symbol?: SymbolRecord): ExchangeOrder | undefined {
  if (!isObject(record)) return undefined;
  const isBot = 'qv_order_id' in record || 'qv_order_type' in record;
  try {
    return isBot ? convertBot(record as WireBotRecord) : convertSpotOrder(record as SpotOrderSource, symbol);
  } catch (failure) {
    const { qv_order_type: type = 'order', qv_order_id: id } = record as Partial<WireBotRecord>;
    const reason = failure instanceof Error ? failure.message : String(failure);
    getTradeDependencyInstance().log(LogLevel.LEVEL_ERROR, 'TradeUtils', `${type} ${id} left out: ${reason}`);
    return undefined;
  }
}
