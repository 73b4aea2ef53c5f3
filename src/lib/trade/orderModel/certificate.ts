/*
 * Copies a lending certificate's `qv_order_data` field by field into a plain object, without
 * turning any value into a number or a text.
 */
import type { WireCertificateData } from '../wireBotData';
import type { WireBotRecord } from '../wireRecords';
import { botData } from './botFacts';

/** Converts a lending certificate. Its fields keep the server's names. */
export function _convertToBitfinexCertificateOrderInfo(record: WireBotRecord<WireCertificateData>) {
  const data = botData(record);
  // A field that is null or absent stays so, unlike in converters that use `numberOf`. A record
  // without `qv_order_data` gives the same keys, all undefined, because `botData` falls back to an
  // empty object.
  return {
    side: data.side,
    product_id: data.product_id,
    enable_recur: data.enable_recur,
    init_amount: data.init_amount,
    reason_by: data.reason_by,
    status: data.status,
    effective_duration: data.effective_duration,
    lock_days: data.lock_days,
    settlement_time_of_day: data.settlement_time_of_day,
    external_id: data.external_id,
    issue_profit_count: data.issue_profit_count,
    issue_profit_amount: data.issue_profit_amount,
    round: data.round,
    effective_time: data.effective_time,
    maturity_time: data.maturity_time,
    current_apy: data.current_apy,
    next_issue_profit_timestamp: data.next_issue_profit_timestamp,
    next_recur_timestamp: data.next_recur_timestamp,
    default_enable_recur: data.default_enable_recur,
    qv_order_seq: data.qv_order_seq,
    profit_delta: data.profit_delta,
  };
}
