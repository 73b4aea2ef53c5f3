/*
 * Moves an account from edition v1 to v2 and shows what it had before. Applying marks the move as
 * processing and sets a timer on the exchange's clock; when it fires, the account is changed or
 * the move fails, and the check route reports the state. A command can plan the outcome and length
 * of the next move beforehand. Plans and states are kept per account in two weak maps, while the
 * edition and the time of the move are written to the account itself.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { ACCOUNT_MOVE_PATHS, MOVE_PAGES, MOVE_PATHS, MoveEnd, type WireMoveState } from '@/lib/account/wireAccountMove';
import { servicePath } from '@/lib/common/wireHosts';
import { OrderClosedReason, OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import { type Account, isSinceMove } from '../accounts';
import { UnfitField, wholeNumber } from '../fields';
import { Refusal, Reply, type Service } from '../service';
import { tradingOf } from '../trading/current';
import { spotOrderRecord } from '../trading/records';
import { readDevice } from './signIn';

const NOT_TO_MOVE = 40_300_920;
const USUAL_MS = 5000;

type End = (typeof MoveEnd)[keyof typeof MoveEnd];
interface Plan {
  readonly end: End;
  readonly takes: number;
}
const USUAL: Plan = { end: MoveEnd.completed, takes: USUAL_MS };

/**
 * The file is read anew on each request, so a changed page shows without a restart.
 */
const page = (name: string) => () =>
  new Reply(readFileSync(join(__dirname, '..', 'pages', name)), { 'content-type': 'text/html; charset=utf-8' });

/**
 * Accounts of the first edition move to the second one: their bots stop, their open orders are canceled, and the web
 * site lists what they had, so that people can set it up again.
 */
export const accountMove: Service = (routes, exchange) => {
  const { clock, signIns } = exchange;
  // Holds an entry only between the command that sets it and the next move that starts.
  const plans = new WeakMap<Account, Plan>();
  /** State of each account's move, as the check tells it. */
  const moves = new WeakMap<Account, string>();
  const access = { tokens: 'access' } as const;
  const host = servicePath('botTradeHost');

  const arrive = (account: Account) => {
    const trading = tradingOf(exchange);
    for (const bot of trading.botsOf(account.userId)) {
      if (bot.status === OrderExternalStatus.open) bot.close({ reason: OrderClosedReason.userCancel });
    }
    // Orders of a bot are left to the closing of that bot. The filter gives a list of its own, so
    // canceling doesn't disturb the loop below.
    const open = trading.ordersOf(account.userId).filter(({ status, bot }) => status === 'open' && !bot);
    for (const order of open) trading.matching.cancel(order);
    account.edition = 'v2';
    account.migratedAt = clock.now();
  };

  routes.post(
    host + MOVE_PATHS.apply,
    ({ account }) => {
      // Asking again during a move or after a completed one answers the same and starts no second
      // timer. After a failed move neither condition holds, so the user can try again.
      if (moves.get(account) === 'PROCESSING' || account.migratedAt) return {};
      if (account.edition !== 'v1') throw new Refusal(NOT_TO_MOVE, 'This account is in the second edition already');
      const { end, takes } = plans.get(account) ?? USUAL;
      // A plan counts for one move. With a planned "FAILED" after 1000 ms, the first attempt fails
      // after a second, and the next one completes after the usual 5000 ms.
      plans.delete(account);
      moves.set(account, 'PROCESSING');
      clock.after(takes, () => {
        // The account changes before the state does, so whoever reads a completed state finds the
        // account in v2 already.
        if (end === MoveEnd.completed) arrive(account);
        moves.set(account, end);
      });
      return {};
    },
    access,
  );
  routes.get(
    host + MOVE_PATHS.check,
    (call): WireMoveState => {
      const status = moves.get(call.account) ?? 'NONE';
      // The token that vouches for the user is handed out only once the move is completed.
      if (status !== MoveEnd.completed) return { status };
      return { status, manual_token: signIns.vouchFor(call.account, readDevice(call)) };
    },
    access,
  );
  routes.get(
    servicePath('accountServiceHost') + ACCOUNT_MOVE_PATHS.origin,
    ({ account }) => ({ result: account.migratedAt !== undefined, migrate_time: account.migratedAt ?? 0 }),
    access,
  );

  routes.get(MOVE_PAGES.start, page('accountUpdate.html'), { plain: true });
  for (const path of [MOVE_PAGES.orders, MOVE_PAGES.bots, MOVE_PAGES.manual]) {
    routes.get(path, page('earlierOrders.html'), { plain: true });
    /** The website's page asks for this list, with the user's token that the app gives to the page. */
    routes.get(
      `${path}/list`,
      ({ account }) => {
        const trading = tradingOf(exchange);
        const isEarlier = (thing: { readonly createdAt: number }) => !isSinceMove(account)(thing);
        const bots = trading.botsOf(account.userId).filter(isEarlier);
        const orders = trading.ordersOf(account.userId).filter((order) => !order.bot && isEarlier(order));
        // The path decides which halves are filled: the bots page gets bots only, the manual page
        // orders only, and the orders page both.
        return {
          bots: path === MOVE_PAGES.manual ? [] : bots.map((bot) => bot.record()),
          orders: path === MOVE_PAGES.bots ? [] : orders.toReversed().map(spotOrderRecord),
        };
      },
      { ...access, bare: true },
    );
  }

  /** Sets how the account's next move ends ("COMPLETED" or "FAILED"), and how long it takes (`ms`). */
  exchange.command('accountMove', (body) => {
    const account = exchange.accountFor(body);
    // Without `end` the usual one applies, so a command can change the duration alone.
    const end = Object.values(MoveEnd).find((each) => each === (body.end ?? USUAL.end));
    if (!end) throw new UnfitField('end', Object.values(MoveEnd).join(' or '));
    plans.set(account, { end, takes: body.ms === undefined ? USUAL_MS : wholeNumber(body, 'ms') });
    return {};
  });
};
