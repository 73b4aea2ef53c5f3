/*
 * Answers requests for the past of a futures account: ended positions, cashflows, funding fees,
 * trial money and transfers, and also moves margin into a position. The lists are read from the
 * account's past positions and from the cashflows of its purse at each call, filtered by the
 * query, turned around and cut to a page. Three ways of paging are in use: by a span of time, by a
 * page token and by a cursor. The one state kept here is the set of margin transfers already made.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import {
  FuturesCashflowSubType,
  FuturesCashflowType,
  TransferDirect,
  TransferReason,
  TransferStatus,
} from '@/lib/futures/wireFutures';
import type { WireCashflowPage, WireFuturesTransfer, WireTrialRecord } from '@/lib/futures/wireFuturesRecords';
import { textField, UnfitField } from '../fields';
import { tokenPage } from '../pages';
import type { Call, Service } from '../service';
import { decimal } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import type { Cashflow } from '../trading/futures/Purse';
import { cashflowRecord, fundingRecord, pastPositionRecord } from '../trading/futures/pastRecords';
import { pocketOf } from '../trading/trading';
import { cursorPage } from './cursorPages';
import { FUTURES_API, FUTURES_SIGNED, futuresAccountOf } from './futures';

const USUAL_PAGE = 20;
const { ACCOUNT_IN, ACCOUNT_OUT } = FuturesCashflowSubType;

interface Timed {
  readonly at: number;
}

/**
 * Latest entries of a span of time, newest first. To get the next page, the caller ends the span at the oldest entry of
 * this page.
 */
function latest<T extends Timed>(list: readonly T[], { limit, start_time: from, end_time: to }: Call['query']): T[] {
  // Both ends of the span are inclusive, and a missing or zero `end_time` leaves it open. The sort
  // is stable: entries of the same moment keep the order they came in, which is why callers hand
  // over a list they have already reversed. With entries at 10, 20 and 30, an end of 20 and a
  // limit of 1, the one at 20 is returned. Since `filter` makes a new array, sorting it leaves the
  // account's own list alone.
  return list
    .filter(({ at }) => at >= (Number(from) || 0) && at <= (Number(to) || Number.POSITIVE_INFINITY))
    .sort((one, other) => other.at - one.at)
    .slice(0, Number(limit) || USUAL_PAGE);
}

/** History of an account with contracts: positions that have ended, and each movement of its money. */
export const futuresRecords: Service = (routes, exchange) => {
  const accountOf = (call: Call) => futuresAccountOf(exchange, call);
  // The purse's list is filtered into a new array and turned around, so callers may filter or page
  // it further without touching the purse.
  const flowsOf = (call: Call, isMeant: (flow: Cashflow) => boolean) =>
    accountOf(call).purse.cashflows.filter(isMeant).toReversed();

  routes.get(
    `${FUTURES_API}/trade/history_positions`,
    (call) => {
      const { symbol, position_flag: flag } = call.query;
      const account = accountOf(call);
      // `latest` needs a time called `at`, so each position is wrapped with the moment of its last
      // update and unwrapped again after the cut.
      const ended = account.past
        .filter(({ contract, end }) => (!symbol || contract.symbol === symbol) && (!flag || end === flag))
        .map((position) => ({ at: position.updatedAt, position }));
      return {
        positions: latest(ended.toReversed(), call.query).map(({ position }) => pastPositionRecord(account, position)),
      };
    },
    FUTURES_SIGNED,
  );

  // Shared by the two cashflow routes below, which differ just in the test that picks the flows.
  // The filter runs before paging, so a token has to be used with the same filter that it was
  // given for.
  const cashflows = (call: Call, isMeant: (flow: Cashflow) => boolean): WireCashflowPage => {
    const { page_token: token, limit } = call.query;
    const page = tokenPage(flowsOf(call, isMeant), token, Number(limit) || USUAL_PAGE, cashflowRecord);
    return { cashflows: page.results, page_token: page.next_page_token };
  };
  routes.get(
    `${FUTURES_API}/trade/cashflow`,
    (call) => cashflows(call, ({ type }) => !call.query.cashflow_type || type === call.query.cashflow_type),
    FUTURES_SIGNED,
  );
  // A flow that belongs to no position yields undefined here, which equals no id, so it is left
  // out.
  routes.get(
    `${FUTURES_API}/trade/position_cashflow`,
    (call) => cashflows(call, ({ position }) => position?.id === textField(call.query, 'position_id')),
    FUTURES_SIGNED,
  );
  routes.get(
    `${FUTURES_API}/trade/funding_fee`,
    (call) => {
      const { symbol, coin } = call.query;
      // Asking for a symbol also drops fees without a position, since they have no contract to
      // compare. The flow travels along with its id and time, and is unwrapped once the page is
      // cut.
      const fees = flowsOf(call, ({ type }) => type === FuturesCashflowType.FUNDING_FEE)
        .filter((flow) => (!symbol || flow.position?.contract.symbol === symbol) && (!coin || flow.coin === coin))
        .map((flow) => ({ id: String(flow.id), at: flow.at, flow }));
      const { rows, next_page_cursor } = cursorPage(fees, call.query);
      return { fundings: rows.map(({ flow }) => fundingRecord(flow)), next_page_cursor };
    },
    FUTURES_SIGNED,
  );

  // Ids of margin transfers made, kept by account object: the same id from two accounts doesn't
  // clash, and the ids go when the account object does.
  const transferred = new WeakMap<object, Set<string>>();
  routes.post(
    `${FUTURES_API}/trade/isolate_margin`,
    (call) => {
      const account = accountOf(call);
      const id = textField(call.body, 'client_id');
      const known = transferred.get(account) ?? new Set();
      transferred.set(account, known);
      // This transfer was made already: the app has sent it again.
      if (known.has(id)) return;
      const position = account.positions.find((each) => each.id === call.body.position_id);
      if (!position) throw new UnfitField('position_id', 'that of an open position');
      account.moveMargin(position, decimal(call.body, 'amount'));
      // The id is noted after the move has succeeded. Were it noted earlier, a transfer that was
      // refused could not be tried again with the same id, because the repeat would be answered as
      // if done.
      known.add(id);
    },
    FUTURES_SIGNED,
  );

  routes.get(
    `${FUTURES_API}/trial/all_records`,
    (call): { records: WireTrialRecord[] } => {
      const grants = flowsOf(call, ({ type }) => type === FuturesCashflowType.TRIAL_FUND);
      return {
        records: latest(grants, call.query).map(({ coin, amount, at }) => {
          return { coin, amount: String(amount), create_time: at };
        }),
      };
    },
    FUTURES_SIGNED,
  );
  routes.get(
    `${servicePath('walletApiHost')}/transfer_records/`,
    ({ account, query }): { records: WireFuturesTransfer[] } => {
      const { purse } = tradingOf(exchange).futures.accountOf(pocketOf(account.userId, 'futures'));
      // The purse holds every kind of movement; those between the futures account and the rest of
      // the user's money are told by their subtype.
      const moves = purse.cashflows
        .filter(({ subType }) => subType === ACCOUNT_IN || subType === ACCOUNT_OUT)
        .filter(({ coin }) => !query.coin || coin === query.coin);
      // The sign of the amount becomes the direction, and the amount itself is told without it: a
      // flow of -25 is "25" with `traderToBot`, one of 25 is "25" with `botToTrader`.
      return {
        records: latest(moves.toReversed(), query).map(({ coin, amount, at }) => ({
          coin,
          amount: String(amount.abs()),
          direct: amount.gt(0) ? TransferDirect.botToTrader : TransferDirect.traderToBot,
          reason: TransferReason.USER_MANUAL,
          status: TransferStatus.COMPLETED,
          timestamp: at,
        })),
      };
    },
    { tokens: 'accessAndSpot' },
  );

  /**
   * Gives an account money to try contracts with: it can be lost and won with, but not taken out. A negative amount
   * takes it back.
   */
  exchange.command('trialMoney', (body) => {
    const { userId } = exchange.accountFor(body);
    const account = tradingOf(exchange).futures.accountOf(pocketOf(userId, 'futures'));
    account.grant(textField(body, 'coin'), new SafeDecimal(textField(body, 'amount')));
    return {};
  });
};
