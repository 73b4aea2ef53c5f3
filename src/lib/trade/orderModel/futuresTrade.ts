import { parseDisplay } from '../symbolNames';
import type { WireFuturesTradeData } from '../wireFuturesTrade';
import type { WireBotRecord } from '../wireRecords';
import { botData } from './botFacts';
import { noProfitYet } from './noProfitYet';
import { listOf, numberOf, textOf } from './readWire';

/**
 * Converts a bot that holds positions in contracts, each with its own take-profit and stop-loss. Amounts are decimal
 * texts.
 */
export function _convertFSTOrderInfo(record: WireBotRecord<WireFuturesTradeData>) {
  const data = botData(record);
  return {
    funding_fee: textOf(data.funding_fee, '0'),
    fee: textOf(data.fee, '0'),
    /** Balance of the bot in the quote coin, without the gains of open positions. */
    quote_amount: textOf(data.quote_amount, '0'),
    quote_invest: textOf(data.quote_invest, '0'),
    transfer_in: textOf(data.transfer_in, '0'),
    transfer_out: textOf(data.transfer_out, '0'),
    trx_24h: numberOf(data.trx_24h),
    profit: numberOf(data.profit),
    totalInvest: numberOf(data.quote_invest),
    ...noProfitYet(),
    portfolio: listOf(data.portfolio).map((holding) => ({
      ...holding,
      base: holding.base ?? '',
      baseDisplay: parseDisplay(holding.base, record.quote, record.exchange || undefined).baseDisplay,
    })),
  };
}

export type FuturesTradeRecord = ReturnType<typeof _convertFSTOrderInfo>;
