/*
 * Listens to what happens in futures trading and sends it to the account socket of the user
 * concerned, as a record on a channel that fits the event. The listeners share one helper, which
 * finds the user of the owning pocket and drops the event if that pocket isn't the user's futures
 * pocket. The listeners hang on the trading object that is current when they are added, so they
 * are added once at the start and again after a reset.
 */
import { FutureMarginType } from '@/lib/futures/wireFutures';
import { DataType } from '@/lib/trade/wireAccountChannels';
import type { Service } from '../service';
import { tradingOf } from '../trading/current';
import { drawnOrderRecord, orderRecord, triggerRecord } from '../trading/futures/records';
import { pocketOf } from '../trading/trading';
import { tellUser } from './accountSocket';

/** Tells users what happens in their accounts for contracts. Each step is told: an order opens before it is filled. */
export const futuresPushes: Service = (_routes, exchange) => {
  const watch = () => {
    const trading = tradingOf(exchange);
    // The record is built by `read` after the pocket has been checked, so an event that is dropped
    // skips that work.
    const tell = (owner: string, channel: DataType, read: () => object) => {
      const userId = trading.userOf(owner);
      if (owner === pocketOf(userId, 'futures')) tellUser(exchange, userId, channel, read());
    };
    trading.futures.listeners.add({
      order: (owner, order) => tell(owner, DataType.exchangeOrder, () => orderRecord(order)),
      trigger: (owner, trigger) => tell(owner, DataType.zorvik_trigger, () => triggerRecord(trigger)),
      // Drawn orders are sent as bots, with ids and types like those of bots.
      drawn(owner, order) {
        const { qv_order_id, status, ...more } = drawnOrderRecord(order);
        const record = { qv_order_id, qv_order_type: 'draw_line_order', status, qv_order_data: more };
        tell(owner, DataType.botOrder, () => record);
      },
      // A change may name several settings at once, and each one named gets a message of its own.
      // `hasOwnMargin` is compared with undefined because false has a meaning here: it tells of
      // cross margin.
      settings(owner, { contract, leverage, hasOwnMargin, mode }) {
        const { symbol } = contract ?? {};
        if (leverage) tell(owner, DataType.leverage, () => ({ symbol, leverage: String(leverage) }));
        if (hasOwnMargin !== undefined) {
          const isolated_mode = hasOwnMargin ? FutureMarginType.ISOLATED : FutureMarginType.CROSS;
          tell(owner, DataType.isolated_mode, () => ({ symbol, isolated_mode }));
        }
        if (mode) tell(owner, DataType.position_mode, () => ({ position_mode: mode }));
      },
    });
  };
  watch();
  exchange.onReset(watch);
};
