/*
 * Serves futures orders that hang on a drawn line: two lists, one order by its id, and a cancel.
 * The routes and the `drawLine` command reach the same book through `drawnOf`, so an order made by
 * the command can then be listed, read and cancelled. The book belongs to the user's futures
 * account, and nothing is kept here.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { CustomOrderSide } from '@/lib/futures/wireFutures';
import { textField, wholeNumber } from '../fields';
import { tokenPage } from '../pages';
import type { Call, Service } from '../service';
import { tradingOf } from '../trading/current';
import { drawnOrderRecord } from '../trading/futures/records';
import { pocketOf } from '../trading/trading';
import { FUTURES_API, wordOf } from './futures';

const PATH = `${FUTURES_API}/smart_trigger/draw_line_order`;
const USUAL_PAGE = 20;

/** Orders that a line on the chart sets off. Nothing in the app draws lines: a command does. */
export const drawnOrders: Service = (routes, exchange) => {
  const drawnOf = (userId: string) => tradingOf(exchange).futures.accountOf(pocketOf(userId, 'futures')).drawn;
  const options = { signed: true, tokens: 'accessAndTrader' } as const;

  // Splits the book by whether `drawn.running` still holds the order, then keeps one symbol if the
  // query names one. The list is turned round before it is cut into pages, so the order that
  // stands last in the book comes first.
  const page = ({ account, query }: Call, isRunning: boolean) => {
    const drawn = drawnOf(account.userId);
    const orders = drawn.all
      .filter((order) => drawn.running.includes(order) === isRunning)
      .filter(({ contract }) => !query.symbol || contract.symbol === query.symbol);
    // A missing, zero or unreadable `page_size` gives 20 rows, as `Number` then yields NaN or 0.
    const size = Number(query.page_size) || USUAL_PAGE;
    const { results, next_page_token } = tokenPage(orders.toReversed(), query.page_token, size, drawnOrderRecord);
    return { items: results, next_page_token };
  };
  routes.get(`${PATH}/opening`, (call) => page(call, true), options);
  routes.get(`${PATH}/closed`, (call) => page(call, false), options);
  routes.get(
    `${PATH}/:id`,
    ({ account, params }) => ({ items: [drawnOrderRecord(drawnOf(account.userId).find(params.id))] }),
    options,
  );
  // The id comes in the query here, while reading one order takes it from the path.
  routes.delete(
    `${PATH}/`,
    ({ account, query }) => {
      const drawn = drawnOf(account.userId);
      const order = drawn.find(query.qv_order_id);
      drawn.cancel(order);
      return { qv_order_id: order.id };
    },
    options,
  );

  /** Draws a line from one price to another, `minutes` long. */
  exchange.command('drawLine', (body) => {
    const { userId } = exchange.accountFor(body);
    const [from, to, amount] = ['from', 'to', 'amount'].map((name) => new SafeDecimal(textField(body, name)));
    // The line's length is kept in milliseconds: 5 minutes become 300,000.
    const order = drawnOf(userId).draw({
      contract: tradingOf(exchange).futures.contracts.named(body.symbol),
      side: wordOf(CustomOrderSide, body, 'side'),
      amount: new SafeDecimal(amount),
      line: { from: new SafeDecimal(from), to: new SafeDecimal(to), ms: wholeNumber(body, 'minutes', 1) * 60_000 },
    });
    return { id: order.id };
  });
};
