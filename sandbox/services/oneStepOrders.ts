/*
 * Takes orders that buy, sell or convert a coin in one step, and reports their states. Those paid
 * from the balance go through `place`, which checks limits and free balance first. Those paid by
 * card or bank are announced before the money is settled, and the payment's `onEnd` later carries
 * them out or ends them. Two commands change how card payments can be registered and how a user's
 * next orders end.
 */
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import { HOST_PATHS, servicePath } from '@/lib/common/wireHosts';
import {
  type ConvertOrderMode,
  ONE_STEP_PATHS,
  PAID_PURCHASE_PATHS,
  PaymentMethodChannel,
  PURCHASE_FEE,
  type WireConvertOrder,
  type WirePurchase,
} from '@/lib/trade/wireOneStep';
import type { Account } from '../accounts';
import { optionalText, textField, UnfitField, wholeNumber } from '../fields';
import { refuseUnverified } from '../identityGate';
import { Refusal, type Service } from '../service';
import { NOT_ENOUGH_BALANCE } from '../trading/bots/Bot';
import { decimal } from '../trading/bots/request';
import { arrivedOf, cardBooksOf } from '../trading/cardBooks';
import { tradingOf } from '../trading/current';
import { HELD_FOR_MS } from '../trading/dollarBooks';
import { isLeveraged } from '../trading/leveraged/tokens';
import { limitsOf } from '../trading/limits';
import { BOUNCED, givenCoin, type OneStepOrder, type OneStepRequest } from '../trading/oneStepOrders';

const BAD_AMOUNT = 40_020_301;
const UNKNOWN_PAYMENT = 40_300_610;
/** Duration of a late order: longer than the app waits for it. */
const LATE_MS = 30_000;
/**
 * Purchases have the mode `buy`, which is left out here: they have routes and records of their
 * own.
 */
const MODES: readonly ConvertOrderMode[] = ['convert', 'sell'];

/** Purchases, sales and conversions in one step, and their states. */
export const oneStepOrders: Service = (routes, exchange) => {
  const host = servicePath('walletApiHost');
  const paidHost = `${HOST_PATHS.balanceApiHost[0]}/v2`;
  const trade = { tokens: 'spot' } as const;
  const both = { tokens: 'accessAndSpotByPlace' } as const;
  const trading = () => tradingOf(exchange);

  // Limits come before the balance, so an amount out of range is refused as such even if the user
  // couldn't pay it either. Giving exactly the whole free balance is allowed.
  const place = (request: OneStepRequest): { order_id: string } => {
    checkLimits(request);
    const coin = givenCoin(request);
    if (request.given.gt(trading().ledger.free(request.userId, coin))) {
      throw new Refusal(NOT_ENOUGH_BALANCE, `Not enough balance: ${coin}`);
    }
    return { order_id: trading().oneStep.place(request).id };
  };

  routes.post(
    host + ONE_STEP_PATHS.conversions,
    ({ account, body }) => {
      refuseUnverified(account);
      const { side } = body;
      if (side !== 'buy' && side !== 'sell') throw new UnfitField('side', 'buy or sell');
      const mode = MODES.find((each) => each === body.mode);
      if (!mode) throw new UnfitField('mode', MODES.join(' or '));
      const market = trading().marketOf({ base: body.base_coin, quote: body.quote_coin });
      // Only buying is barred; a leveraged token can still be sold here.
      if (side === 'buy' && isLeveraged(market)) throw new UnfitField('base_coin', 'no leveraged token');
      const amounts = [decimal(body, 'quote_amount'), decimal(body, 'base_amount')] as const;
      // `amounts` holds quote, then base. For 100 quote and 2 base, a buyer gives 100 and expects
      // 2, while a seller gives 2 and expects 100.
      const [given, expected] = side === 'buy' ? amounts : ([amounts[1], amounts[0]] as const);
      return place({ userId: account.userId, mode, market, side, given, expected });
    },
    trade,
  );
  routes.get(
    host + ONE_STEP_PATHS.conversions,
    ({ account, query: { mode: wanted, order_id: id } }) => {
      // No mode in the query means both; an unknown one leaves no modes, and so an empty list.
      const modes = MODES.filter((mode) => !wanted || wanted === mode);
      const orders = modes.flatMap((mode) => trading().oneStep.of(account.userId, mode));
      return { records: orders.filter((order) => !id || order.id === id).map(convertRecord) };
    },
    trade,
  );

  routes.get(host + ONE_STEP_PATHS.purchaseConfig, () => ({ fee: PURCHASE_FEE }));
  routes.post(
    host + ONE_STEP_PATHS.purchases,
    ({ account, body }) => {
      refuseUnverified(account);
      if (body.channel !== PaymentMethodChannel.BALANCE) throw new UnfitField('channel', PaymentMethodChannel.BALANCE);
      if (body.fiat_currency !== 'USD') throw new UnfitField('fiat_currency', 'USD');
      // The fee has to be exactly the one that the configuration route hands out.
      if (body.channel_fee !== PURCHASE_FEE) throw new UnfitField('channel_fee', PURCHASE_FEE);
      if (typeof body.buy_price !== 'number') throw new UnfitField('buy_price', 'a number');
      return place({
        ...purchaseOf(account, textField(body, 'buy_coin')),
        given: decimal(body, 'fiat_amount'),
        expected: decimal(body, 'buy_amount'),
        channel: PaymentMethodChannel.BALANCE,
      });
    },
    trade,
  );
  routes.get(
    host + ONE_STEP_PATHS.purchases,
    ({ account, query: { order_id: id } }) => {
      const orders = trading().oneStep.of(account.userId, 'buy');
      // The answer has two shapes: a list without an id, a single record with one.
      if (!id) return { records: orders.map(purchaseRecord) };
      const order = orders.find((each) => each.id === id);
      if (!order) throw new Refusal(UNKNOWN_PAYMENT, 'There is no such purchase');
      return purchaseRecord(order);
    },
    trade,
  );

  /**
   * Accounts whose payments by card buy a coin each time that they are registered; see the command
   * `secondRegistrations`.
   */
  const buyingAgain = new WeakSet<Account>();

  /** Buys a coin with a payment by card, which has often arrived before anybody says what it is for. */
  const buyByCard = (account: Account, id: string, coin: string) => {
    const { oneStep, dollars } = trading();
    // Looked up by user and id together, so the id of somebody else's payment is refused like an
    // unknown one.
    const charge = cardBooksOf(dollars)?.charges.find((each) => each.userId === account.userId && each.id === id);
    const before = charge?.onEnd;
    // An `onEnd` that is already there means that the payment has been registered. That refuses a
    // second registration, unless the command allowed it for this account.
    if (!charge || (before && !buyingAgain.has(account)))
      throw new Refusal(UNKNOWN_PAYMENT, 'There is no such payment');
    const order = oneStep.announce({
      ...purchaseOf(account, coin),
      given: arrivedOf(charge),
      channel: PaymentMethodChannel.BALANCE_CARD_CHECKOUT,
    });
    // The argument only decides between success and failure; the sum was already set as `given`
    // when the order was announced.
    const settle = (arrived?: SafeDecimal) => (arrived ? oneStep.carryOut(order) : oneStep.end(order, BOUNCED));
    // Calls the earlier callback first, so that an order from a previous registration is settled
    // too and not lost when `onEnd` is replaced.
    charge.onEnd = (arrived) => {
      before?.(arrived);
      settle(arrived);
    };
    // A payment that is no longer pending settles the order right now: `SUCCESS` carries it out,
    // and any other status ends it as bounced.
    if (charge.status !== 'PENDING') settle(charge.status === 'SUCCESS' ? order.given : undefined);
    return { order_id: order.id };
  };

  // Registers a payment from a bank that is on its way. It buys a coin when it is there.
  routes.post(
    paidHost + PAID_PURCHASE_PATHS.register,
    ({ account, body }) => {
      refuseUnverified(account);
      const id = textField(body, 'deposit_order_id');
      // Payments by card leave here; everything below is for payments from a bank.
      if (body.channel === 'checkout') return buyByCard(account, id, textField(body, 'coin'));
      // A payment with an `onEnd` already belongs to an order. Setting it below claims the
      // payment, so registering it twice is refused.
      const payment = trading().dollars.payments.find(
        (each) => each.userId === account.userId && each.order_id === id && !each.isCanceled && !each.onEnd,
      );
      if (!payment) throw new Refusal(UNKNOWN_PAYMENT, 'There is no such payment');
      const { oneStep } = trading();
      const order = oneStep.announce({
        ...purchaseOf(account, textField(body, 'coin')),
        given: decimal({ ...payment }, 'amount'),
        channel: PaymentMethodChannel.BALANCE_ACH_STRIPE,
      });
      // What arrives replaces the announced sum before the order is carried out: if 100 was
      // announced and 98 comes, `given` is 98. If nothing arrives, the order ends as bounced.
      payment.onEnd = (arrived) => {
        if (!arrived) return oneStep.end(order, BOUNCED);
        order.given = arrived;
        oneStep.carryOut(order);
      };
      return { order_id: order.id };
    },
    both,
  );
  routes.get(
    `${paidHost + PAID_PURCHASE_PATHS.state}:id`,
    ({ account, params }) => {
      const order = trading()
        .oneStep.of(account.userId, 'buy')
        .find(({ id }) => id === params.id);
      if (!order) throw new Refusal(UNKNOWN_PAYMENT, 'There is no such purchase');
      // `amount` stays empty until coins are received; unlike in the records of the lists, the
      // expected amount isn't shown in its place.
      return {
        status: order.status,
        coin: order.market.base.code,
        amount: textOf(order.received),
        message: order.reason,
      };
    },
    both,
  );

  // The parts that purchases share, whatever pays for them: the quote is always USD. The routes
  // above can use this constant because they read it only when a request comes.
  const purchaseOf = ({ userId }: Account, coin: string) => ({
    userId,
    mode: 'buy' as const,
    side: 'buy' as const,
    market: trading().marketOf({ base: coin, quote: 'USD' }),
  });

  /** Makes a user's payments by card buy a coin each time that they are registered, and not only the first. */
  exchange.command('secondRegistrations', (body) => {
    // There is no way back by command: the account stays in the set as long as its object lives.
    buyingAgain.add(exchange.accountFor(body));
    return {};
  });

  /**
   * Sets how a user's next purchases, sales and conversions end: `{end: "late"}`, or `{end: "fails", reason}`. A late
   * one with a `reason` fails too.
   */
  exchange.command('oneStepOrders', (body) => {
    const { userId } = exchange.accountFor(body);
    const { end } = body;
    if (end !== 'at once' && end !== 'late' && end !== 'fails') throw new UnfitField('end', 'at once, late or fails');
    // A failure needs a reason, so `fails` gets a default one. The other ends keep a reason only
    // if the command names one.
    const reason = optionalText(body, 'reason') || (end === 'fails' ? 'out of order' : undefined);
    const next = { afterMs: end === 'late' ? LATE_MS : 0, reason };
    const times = body.times === undefined ? 1 : wholeNumber(body, 'times', 1);
    const { ends } = trading().oneStep;
    // Added behind the ends that already wait, not in their place. `{end: "late", times: 2}` adds
    // two entries of 30,000 ms each.
    ends.set(userId, [...(ends.get(userId) ?? []), ...Array(times).fill(next)]);
    return {};
  });
};

/**
 * The limits are in the coin that is given: quote for buying, base for selling. Both bounds are
 * themselves allowed.
 */
function checkLimits({ side, market, given }: OneStepRequest): void {
  const { spending, marketAmount } = limitsOf(market);
  const { min, max } = side === 'buy' ? spending : marketAmount;
  if (given.lt(min) || given.gt(max)) {
    throw new Refusal(
      BAD_AMOUNT,
      `An order is from ${min} to ${max} ${side === 'buy' ? market.quote.code : market.base.code}`,
    );
  }
}

const textOf = (amount: SafeDecimal | undefined): string => amount?.toString() ?? '';

const timesOf = ({ createdAt, updatedAt }: OneStepOrder) => ({ create_time: createdAt, update_time: updatedAt });

/**
 * `fail_reason` is JSON text, such as `{"innerReason":"out of order"}`, and is undefined for an
 * order without a reason.
 */
const stateOf = ({ id, status, reason }: OneStepOrder) => ({
  order_id: id,
  status,
  fail_reason: reason && JSON.stringify({ innerReason: reason }),
});

/**
 * Shows what was received, or what is expected as long as nothing was. If a buyer gives 100 and
 * receives 1.98, the base amount is 1.98 and the quote amount 100; for a seller, the two sides
 * swap. The cast of `mode` holds because the route asks only for orders of the modes in `MODES`.
 */
function convertRecord(order: OneStepOrder): WireConvertOrder {
  const { side, market, mode, given } = order;
  const got = textOf(order.received ?? order.expected);
  return {
    ...stateOf(order),
    side,
    mode: mode as ConvertOrderMode,
    base_coin: market.base.code,
    quote_coin: market.quote.code,
    base_amount: side === 'buy' ? got : textOf(given),
    quote_amount: side === 'buy' ? textOf(given) : got,
    ...timesOf(order),
  };
}

/** Time for which bought coins can't be withdrawn: the same as for the dollars that paid for them. */
const HOLDS: Partial<Record<PaymentMethodChannel, number>> = {
  [PaymentMethodChannel.BALANCE_CARD_CHECKOUT]: HELD_FOR_MS.card,
  [PaymentMethodChannel.BALANCE_ACH_STRIPE]: HELD_FOR_MS.bank,
};

/**
 * An order without a channel counts as paid from the balance. That channel has no entry in
 * `HOLDS`, so its coins can be withdrawn from the moment of the order.
 */
function purchaseRecord(order: OneStepOrder): WirePurchase {
  const { market, given, channel = PaymentMethodChannel.BALANCE, createdAt } = order;
  return {
    ...stateOf(order),
    buy_coin: market.base.code,
    buy_amount: textOf(order.received ?? order.expected),
    fiat_amount: textOf(given),
    channel,
    ...timesOf(order),
    withdrawable_time: createdAt + (HOLDS[channel] ?? 0),
  };
}
