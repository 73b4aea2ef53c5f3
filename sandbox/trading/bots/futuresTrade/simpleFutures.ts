/*
 * Registers the routes that create a user's simple futures, list them, close them, sum them up and
 * tell the room for new ones. Lists, closing and sums share `own`, which looks up the bots anew
 * for each request. The position limit instead counts every `FuturesTrade` bot of the user, so
 * other bots with contracts use up the same room.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import type { WireFuturesPositionLimit, WireFuturesStat } from '@/lib/trade/wireFuturesTrade';
import { OrderClosedReason, OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { refuseUnverified } from '../../../identityGate';
import { tokenPage } from '../../../pages';
import type { Call, Service } from '../../../service';
import { tradingOf } from '../../current';
import { decimal } from '../request';
import { createFuturesTrade } from './createFuturesTrade';
import { roomFor } from './positionRoom';
import { SimpleFuture } from './SimpleFuture';

const PAGE = 20;

/** Service for all simple futures of a user. Requests about a single one go the way of all bots. */
export const simpleFutures: Service = (routes, exchange) => {
  const path = `${servicePath('tradingBotApiHost')}/${ExchangeOrderType.futures_lite}`;
  const trading = () => tradingOf(exchange);
  const tokens = { tokens: 'accessAndSpot' } as const;
  /** Simple futures of the user, the latest first; those of all pairs where the request names no pair. */
  const own = ({ account, query: { base, quote } }: Call) =>
    trading()
      .botsOf(account.userId)
      .filter((bot) => bot instanceof SimpleFuture)
      .filter(({ market }) => !(base && quote) || market.symbol === `${base}/${quote}`);

  routes.post(
    `${path}/`,
    ({ account, body }) => {
      refuseUnverified(account);
      // Doesn't use `futuresTradeKind`, as that module imports this one. The type passed below
      // makes `createFuturesTrade` build a `SimpleFuture`, the class that `own` looks for.
      const kind = { create: createFuturesTrade };
      return trading().createBot(kind, account, ExchangeOrderType.futures_lite, body).record();
    },
    { ...tokens, signed: true },
  );
  routes.get(
    `${path}/positions/`,
    (call) => {
      const isWanted = call.query.status === 'running';
      // A missing or different status selects the bots that have ended.
      const list = own(call).filter(({ isRunning }) => isRunning === isWanted);
      // `own` returns a fresh array, so sorting in place changes no list of the desk.
      if (!isWanted) list.sort((one, other) => other.closedAt - one.closedAt);
      return tokenPage(list, call.query.page_token, PAGE, (bot) => bot.record());
    },
    tokens,
  );
  /** Older address that closes all open positions, although it is a GET request. */
  routes.get(
    `${path}/close_all/`,
    (call) => {
      for (const bot of own(call)) {
        // A bot that is already closing refuses a second close. Without this check, that refusal
        // would end the loop and leave later bots open.
        if (bot.status === OrderExternalStatus.open) bot.close({ reason: OrderClosedReason.userCancel });
      }
      return {};
    },
    tokens,
  );
  routes.get(
    `${path}/stats/`,
    (call) => {
      // Grouping by pair keeps amounts in different quote coins apart. Two running bots of one
      // pair with 600 and 300 invested give a count of 2 and a `quote_invest` of 900.
      const byPair = Object.groupBy(
        own(call).filter(({ isRunning }) => isRunning),
        ({ market }) => market.symbol,
      );
      const sumOf = (list: readonly SimpleFuture[], read: (bot: SimpleFuture) => SafeDecimal) =>
        SafeDecimal.sum(list.map(read)).toString();
      const results = Object.entries(byPair).map(([symbol, list = []]): WireFuturesStat => {
        const [base = '', quote = ''] = symbol.split('/');
        return {
          base,
          quote,
          count: list.length,
          quote_invest: sumOf(list, (bot) => bot.invested()),
          profit: sumOf(list, (bot) => bot.profit()),
        };
      });
      return { results };
    },
    tokens,
  );
  routes.get(
    `${path}/position_limit/`,
    ({ account, query }): WireFuturesPositionLimit => {
      const contract = trading().futures.contracts.named(`${query.base}/${query.quote}`);
      // With a limit of 50,000 and positions worth 30,000, 20,000 remain.
      const { limit, remain } = roomFor(trading(), account.userId, contract, decimal(query, 'leverage'));
      return { limit: limit.toString(), remain: remain.toString() };
    },
    tokens,
  );
};
