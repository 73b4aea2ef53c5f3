/*
 * Serves the app's calls about recurring buys: changed settings, one-off buys and their progress,
 * the history of buys, and the interest by day. It keeps no state of its own and reads the lists
 * that the bot fills. Calls that change a bot, and the progress of a transfer, look it up among
 * the user's own bots, while history and interest also work for a bot shown to others. A one-off
 * buy answers with an id, by which the app then asks for its status.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import {
  COPY_BOT_PATHS,
  OrdersEnhancedAipTransferInfoStatus,
  type WireRecurringBuyRecord,
  type WireStakingProfit,
} from '@/lib/trade/wireCopyBots';
import { noonOf } from '../../../days';
import { readableBot } from '../../../experts/readableBot';
import { textField } from '../../../fields';
import { tokenPage, wholeNumberOf } from '../../../pages';
import { type Call, Refusal, type Service } from '../../../service';
import { tradingOf } from '../../current';
import { type Bot, type BotTransfer, UNKNOWN_BOT } from '../Bot';
import { readAmount } from '../transfers';
import { readRules } from './buyRules';
import { RecurringBuy } from './RecurringBuy';

/**
 * Also the number of days in a page of daily interest when the request gives no usable limit.
 */
const PAGE = 10;
const PREPARING_MS = 500;
const { prepare, running, finished, failed } = OrdersEnhancedAipTransferInfoStatus;
const ENDS = { success: finished, error: failed, pending: running } as const;

/** Part of the copy-bot service that handles recurring buys, copied or not. */
export const copyBotService: Service = (routes, exchange) => {
  const service = servicePath('kolTApi');
  const access = { tokens: 'access' } as const;
  // The older generation is a subclass of RecurringBuy, so its bots pass here too.
  const recurring = (bot: Bot): RecurringBuy => {
    if (bot instanceof RecurringBuy) return bot;
    throw new Refusal(UNKNOWN_BOT, `${bot.origin.id} is no recurring buy`);
  };
  const find = ({ account, query, body }: Call): RecurringBuy => {
    // Reading calls name the bot in the query, the others in the body. The body is only read when
    // the query has no id.
    const id = query.qv_order_id ?? textField(body, 'qv_order_id');
    return recurring(tradingOf(exchange).botOf(account.userId, id));
  };
  /** Finds a bot that the user may see: the user's own, or one that is shown to others. */
  const read = ({ account, query }: Call): RecurringBuy => recurring(readableBot(exchange, account, query.qv_order_id));

  routes.post(
    service + COPY_BOT_PATHS.adjustParam,
    (call) => {
      const bot = find(call);
      // readRules leaves out what the request doesn't name, so those settings stay as they are. It
      // throws on a bad value before anything changes.
      bot.change(readRules(bot.market, call.body));
      return {};
    },
    access,
  );

  routes.post(
    service + COPY_BOT_PATHS.transfer,
    (call) => ({ action_id: find(call).buyOnce(readAmount(call.body)).id }),
    access,
  );
  routes.get(
    service + COPY_BOT_PATHS.transferInfo,
    (call) => {
      const transfer = find(call).transfers.find(({ id }) => id === call.query.action_id);
      if (!transfer) throw new Refusal(UNKNOWN_BOT, 'There is no such buy');
      return { status: statusOf(transfer) };
    },
    access,
  );
  // Only a pending transfer can be in preparation: 499 ms after its start it is, at 500 ms it
  // runs. One that ends sooner shows its end at once. The handler above can use this constant
  // because it runs only when a request comes, after the whole service is set up.
  const statusOf = ({ status, at }: BotTransfer) =>
    status === 'pending' && exchange.clock.now() < at + PREPARING_MS ? prepare : ENDS[status];

  routes.get(
    service + COPY_BOT_PATHS.history,
    (call) => {
      const bot = read(call);
      // A copy is needed, as the bot goes on adding to its own list, the oldest first. Planned
      // buys that were left out are in it too, with an amount of 0.
      return tokenPage(
        bot.buys.toReversed(),
        call.query.page_token,
        PAGE,
        ({ at, type, amount, price }): WireRecurringBuyRecord => ({
          amount: amount.toString(),
          average_price: price.toDP(bot.market.priceDecimals + 2).toString(),
          create_time: at,
          base: bot.market.base.code,
          type,
        }),
      );
    },
    access,
  );

  routes.get(
    service + COPY_BOT_PATHS.dailyProfit,
    (call) => {
      const bot = read(call);
      // Groups keep the order in which they first appear, so reversing the payments puts the
      // newest day first. Noon of the user's day is the key and the timestamp.
      const days = Map.groupBy(bot.interests.toReversed(), ({ at }) => noonOf(call, at));
      // The limit counts days, not payments, so the sum of a day is never split between two pages.
      const size = wholeNumberOf(call.query.limit) || PAGE;
      const { results, next_page_token } = tokenPage(
        [...days],
        call.query.page_token,
        size,
        ([timestamp, payments]): WireStakingProfit => ({
          timestamp,
          staking_profit: SafeDecimal.sum(payments.map(({ amount }) => amount)).toString(),
        }),
      );
      return { records: results, coin: bot.market.base.code, next_page_token };
    },
    access,
  );
  routes.get(
    service + COPY_BOT_PATHS.dailyProfitDetail,
    (call) => {
      const bot = read(call);
      // Goes through the same rounding as the payments, so a timestamp from the daily list finds
      // its own day.
      const day = noonOf(call, Number(call.query.day_ts));
      const records = bot.interests
        .filter(({ at }) => noonOf(call, at) === day)
        .reverse()
        .map(({ at, amount }): WireStakingProfit => ({ timestamp: at, staking_profit: amount.toString() }));
      return { records, coin: bot.market.base.code };
    },
    access,
  );
};
