import { convertState, handleState } from '../orderStates';
import { toSymbol } from '../symbolNames';
import type { WireSlicedOrderData } from '../wireBotData';
import { ExchangeOrderStatus, OrderExternalStatus, type OrderInnerStatus } from '../wireOrderStates';
import type { WireBotRecord, WireBotState } from '../wireRecords';
import { numberOf, whenSet } from './readWire';

/** Data that every order and bot has, whatever its type. */
export interface OrderFacts {
  id: string;
  base: string;
  quote: string;
  /** "BASE/QUOTE", empty when a coin is missing. */
  symbol: string;
  /** Market; absent for the exchange's own spot market. */
  exchange?: string;
  /** Milliseconds since the epoch. */
  timestamp: number;
  state: ExchangeOrderStatus;
  isRunning: boolean;
  baseDisplay: string;
  /** Whether the base coin is a leveraged token. */
  isLeverage: boolean;
  msg?: string;
  note?: string;
  innerStatus?: OrderInnerStatus;
}

/** The `qv_order_data` of a bot, empty when the record has none. */
export function botData<Data extends object>(record: WireBotRecord<Data>): Partial<Data> {
  return record.qv_order_data ?? {};
}

/** State of a bot. A partly filled order waits for the rest until it is closed: its owner can still cancel it. */
function stateOf({ status, close_time }: WireBotRecord): ExchangeOrderStatus {
  const isWaiting = status === OrderExternalStatus.partialFilled && numberOf(close_time) === 0;
  return isWaiting ? ExchangeOrderStatus.submitted : convertState(status, false);
}

export function _convertToExternalOrderInfo<Data extends WireBotState>(
  record: WireBotRecord<Data>,
  baseDisplay: string,
  isLeverage: boolean,
) {
  const data: WireBotState & Pick<WireSlicedOrderData, 'last_invest_time'> = botData(record);
  const state = stateOf(record);
  return {
    id: record.qv_order_id,
    userId: record.user_id,
    base: record.base ?? '',
    quote: record.quote ?? '',
    exchange: whenSet(record.exchange),
    symbol: toSymbol(record.base, record.quote),
    timestamp: numberOf(record.create_time),
    /**
     * Time at which the bot ended; 0 while it runs. Early bots that traded in pieces only name their last piece, in
     * seconds.
     */
    closeTimestamp: numberOf(record.close_time) || (handleState(state) ? 0 : numberOf(data.last_invest_time) * 1000),
    state,
    /** Reason of the last change of the state. */
    msg: whenSet(data.reason_by),
    key_id: whenSet(record.key_id),
    isRunning: handleState(state),
    externalStatus: whenSet(record.status),
    innerStatus: whenSet(data.status),
    transferRecord: record.transfer_record,
    baseDisplay,
    isLeverage,
    note: whenSet(record.note),
    closeNote: whenSet(record.close_note),
    copyType: whenSet(record.copy_type),
    copyFrom: whenSet(record.copy_from),
    copyNumber: record.copy_num ?? undefined,
    botName: whenSet(record.bot_name),
    customize_name: whenSet(record.customize_name),
    order_notification: record.order_notification,
  } satisfies OrderFacts & Record<string, unknown>;
}

export type BotFacts = ReturnType<typeof _convertToExternalOrderInfo>;
