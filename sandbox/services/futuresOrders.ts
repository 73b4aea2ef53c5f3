/*
 * Places, changes, cancels and lists orders, and decides for each call whether it is about a
 * contract or about coins. New orders are told apart by their symbol, existing ones by looking for
 * the id among the account's coin orders first. Contract orders go to the order book of the
 * futures account, coin orders to the matching that spot trading uses. Both come back as records
 * that can stand in one list, which is filtered and then cut into pages.
 */
import { CustomOrderType, OrderState, OrderStatus } from '@/lib/futures/wireFutures';
import { refuseUnverified } from '../identityGate';
import { type Call, Refusal, type Service } from '../service';
import { type Body, decimal } from '../trading/bots/request';
import { tradingOf } from '../trading/current';
import type { ContractOrder } from '../trading/futures/ContractOrders';
import { BAD_AMOUNT, BAD_PRICE } from '../trading/futures/orderRules';
import { orderRecord, triggerRecord } from '../trading/futures/records';
import type { Order } from '../trading/orders';
import { cursorPage, listOf } from './cursorPages';
import { contractOrderOf, FUTURES_API, FUTURES_SIGNED, futuresAccountOf, futuresOwner } from './futures';
import { spotRecord } from './futuresSpot';
import { checkCover, readOrder, UNKNOWN_ORDER } from './spotOrders';

const MOST_IN_BATCH = 20;

/**
 * Orders by hand of an account that trades contracts. The same calls take orders for coins: those go to the usual
 * books.
 */
export const futuresOrders: Service = (routes, exchange) => {
  const trading = () => tradingOf(exchange);
  const accountOf = (call: Call) => futuresAccountOf(exchange, call);
  // A symbol that no contract has is taken for a pair of coins, so an unknown one is refused, if
  // at all, on the way through the spot books.
  const isContract = (symbol: unknown) => trading().futures.contracts.find(symbol) !== undefined;

  /** Orders of the account for coins, which stand in the usual books. */
  const coinOrders = (call: Call): Order[] => {
    const owner = futuresOwner(exchange, call);
    // One user can have coin orders from the main account and from the futures pocket. The owner
    // keeps them apart, so a call doesn't see or cancel those of the other account.
    return trading()
      .ordersOf(call.account.userId)
      .filter((order) => order.account === owner);
  };
  const coinOrder = (call: Call, id: unknown): Order | undefined =>
    coinOrders(call).find((order) => String(order.id) === id);

  const placeForCoins = (call: Call, { type, ...body }: Body, replaced?: Order) => {
    const [base, quote] = String(body.symbol).split('/');
    // A post order is a limit order to the books. What sets it apart, that it must not fill at
    // once, is checked here before it is placed.
    const isLimit = type === CustomOrderType.LIMIT || type === CustomOrderType.POST;
    const wanted = { ...body, base, quote, type: isLimit ? 'limit' : 'market' };
    const request = readOrder(trading(), call.account.userId, wanted, futuresOwner(exchange, call));
    // The replaced order is still in the books at this point and is passed along so that the cover
    // can be judged with it in mind.
    checkCover(trading(), request, replaced);
    const { matching } = trading();
    const { market, side, price = 0 } = request;
    const best = matching.best(market, side === 'buy' ? 'sell' : 'buy');
    // A price equal to the best one on the other side would fill as well: with a best sale of
    // 60000, a purchase for 60000 is refused and one just below it waits.
    if (type === CustomOrderType.POST && (side === 'buy' ? price >= best : price <= best)) {
      throw new Refusal(BAD_PRICE, 'The order would be filled at once');
    }
    // Canceled only when all checks are passed, so a refused change leaves the old order standing,
    // and before the new one is placed, so the two never stand side by side.
    if (replaced) matching.cancel(replaced);
    return spotRecord(matching.place(request));
  };
  const place = (call: Call, body: Body, more = {}) => {
    // Comes before the choice between coins and contracts, so it holds for both.
    refuseUnverified(call.account);
    if (!isContract(body.symbol)) return placeForCoins(call, body);
    return orderRecord(accountOf(call).orders.place({ ...contractOrderOf(exchange, body), ...more }));
  };

  routes.post(`${FUTURES_API}/order`, (call) => place(call, call.body), FUTURES_SIGNED);
  routes.post(
    `${FUTURES_API}/smart_trigger/futures_twap/`,
    (call) => place(call, call.body, { closesOnly: true, inPieces: true }),
    { signed: true, tokens: 'accessAndTrader' },
  );
  routes.post(
    `${FUTURES_API}/batch_order`,
    (call) => {
      const { symbol, orders } = call.body;
      // Anything but a list counts as an empty one and gets the same refusal.
      const list = Array.isArray(orders) ? (orders as Body[]) : [];
      if (list.length === 0 || list.length > MOST_IN_BATCH) {
        throw new Refusal(BAD_AMOUNT, `A batch has 1 to ${MOST_IN_BATCH} orders`);
      }
      const { orders: book } = accountOf(call);
      const placed: ContractOrder[] = [];
      let refusal: Refusal | undefined;
      for (const order of list) {
        try {
          // The batch's symbol is written over any that an order has itself.
          placed.push(book.place(contractOrderOf(exchange, { ...order, symbol }, CustomOrderType.LIMIT)));
        } catch (error) {
          // Only a refusal lets the batch go on; another error ends the call, though orders placed
          // before it remain. Of several refusals the last one is kept.
          if (!(error instanceof Refusal)) throw error;
          refusal = error;
        }
      }
      // One refused order doesn't stop the others of a batch. The answer names the orders that were placed.
      if (refusal && placed.length === 0) throw refusal;
      return { orders: placed.map(orderRecord) };
    },
    FUTURES_SIGNED,
  );

  routes.post(
    `${FUTURES_API}/reset_order`,
    (call) => {
      const { order_id: id, ...body } = call.body;
      const other = coinOrder(call, id);
      if (!other) {
        const { orders } = accountOf(call);
        const order = orders.find(String(id));
        // The position side of the order stands first, so the body replaces it only if it names
        // one. The order is edited in place and keeps its id, unlike an order for coins.
        orders.edit(order, contractOrderOf(exchange, { position_side: order.positionSide, ...body }));
        return orderRecord(order);
      }
      refuseDone(other);
      // The new amount includes what is filled already.
      const amount = String(decimal(body, 'amount').sub(other.market.lot.mul(other.filled)));
      return placeForCoins(call, { side: other.side, ...body, amount }, other);
    },
    FUTURES_SIGNED,
  );

  routes.get(
    `${FUTURES_API}/order/:id`,
    (call) => {
      const other = coinOrder(call, call.params.id);
      return other ? spotRecord(other) : orderRecord(accountOf(call).orders.find(call.params.id ?? ''));
    },
    FUTURES_SIGNED,
  );
  routes.delete(
    `${FUTURES_API}/order/:id`,
    (call) => {
      const other = coinOrder(call, call.params.id);
      if (other) {
        // Without this check an order that is filled or canceled would be canceled again.
        refuseDone(other);
        trading().matching.cancel(other);
        return spotRecord(other);
      }
      const { orders } = accountOf(call);
      const order = orders.find(call.params.id ?? '');
      orders.cancel(order);
      return orderRecord(order);
    },
    FUTURES_SIGNED,
  );

  /** A page of orders, newest first. */
  const page = (call: Call, isOpen: boolean) => {
    const { symbol, symbol_type: kind, state, order_mode: modes } = call.query;
    const account = accountOf(call);
    // Whatever isn't open belongs to the history, filled and canceled alike. Each contract order
    // also carries the open triggers that hang on it.
    const contracts = account.orders.all
      .filter(({ status }) => (status === OrderStatus.OPEN) === isOpen)
      .filter(({ mode }) => !modes || listOf(modes).includes(mode.toUpperCase()))
      .map((order) => ({
        ...orderRecord(order),
        triggers: account.triggers.open.filter(({ belongsTo }) => belongsTo.order === order).map(triggerRecord),
      }));
    const coins = coinOrders(call)
      .filter(({ status }) => (status === 'open') === isOpen)
      .map(spotRecord);
    // Without a `symbol_type` both kinds are listed. All filters come before the paging, so that
    // `limit` counts orders that fit; a record without a state passes as SUBMITTED.
    const orders = [...(kind === 'SPOT' ? [] : contracts), ...(kind === 'PERP' ? [] : coins)]
      .filter((order) => !symbol || order.symbol === symbol)
      .filter(({ info }) => !state || listOf(state).includes(info?.data?.state ?? OrderState.SUBMITTED));
    // The id and time are laid beside each record because the paging works on these rows; the
    // records are taken out again afterwards.
    const rows = orders.map((order) => ({ id: order.id, at: order.timestamp, order }));
    const { rows: told, next_page_cursor } = cursorPage(rows, call.query);
    return { orders: told.map(({ order }) => order), next_page_cursor };
  };
  routes.get(`${FUTURES_API}/trade/active_orders`, (call) => page(call, true), FUTURES_SIGNED);
  routes.get(`${FUTURES_API}/trade/history_orders`, (call) => page(call, false), FUTURES_SIGNED);
};

function refuseDone({ status }: Order): void {
  if (status !== 'open') throw new Refusal(UNKNOWN_ORDER, 'The order is through already');
}
