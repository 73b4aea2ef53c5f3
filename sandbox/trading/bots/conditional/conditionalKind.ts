/*
 * Turns requests for four types of order into running bots. `create` brings a request of the first
 * generation into the newer form, finds the market, and hands over to the reader for the type.
 * Each reader converts prices to whole price steps and finishes its checks before it constructs a
 * bot, because the constructors set coins aside and start at once. `example` goes the other way
 * and builds a request together with the coins that it needs.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SmartTradeType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { isRecord, UnfitField } from '../../../fields';
import { refuseBuy } from '../../leveraged/tokens';
import type { Market } from '../../markets';
import type { BotDesk, BotOrigin } from '../Bot';
import type { BotKind } from '../BotKind';
import { readCondition, refuseMaintenance, refuseTooLittle } from '../newBot';
import { type Body, decimal, inSteps } from '../request';
import { FirstStopLimit, StopLimitPro } from './StopLimitPro';
import {
  BuyThenSell,
  type SmartTradePlan,
  TrailingBuy,
  TrailingSell,
  TrailingStopBuy,
  TrailingStopSell,
} from './smartTrades';

const { SL_Pro, smartTrade, stopLimit: firstStopLimit, trailingStop } = ExchangeOrderType;

/**
 * Reads a price that must be there: absent, zero and negative values are all refused under the
 * field's own name.
 */
function given(market: Market, request: Body, name: string): number {
  const steps = inSteps(market, request, name);
  if (!steps || steps < 0) throw new UnfitField(name, 'a price');
  return steps;
}

/**
 * The cost is in the quote coin, and one equal to the minimum passes.
 */
function refuseSmall({ minCost, quote }: Market, cost: SafeDecimal): void {
  if (cost.lt(minCost)) refuseTooLittle(`${minCost} ${quote.code}`);
}

function stopLimit(desk: BotDesk, origin: BotOrigin, market: Market, request: Body): StopLimitPro {
  const { side } = request;
  if (side !== 'buy' && side !== 'sell') throw new UnfitField('side', '"buy" or "sell"');
  // Called for its refusal alone; the steps are read again as part of the condition below.
  given(market, request, 'condition');
  const condition = readCondition(market, desk.matching.price(market), request);
  if (!condition) throw new UnfitField('condition', 'a price');
  const price = given(market, request, 'price');
  const amount = decimal(request, 'amount');
  // Counts at the limit price, not at the trigger: 90 coins with a limit of 110 cost 9900.
  const cost = amount.mul(market.tick).mul(price);
  refuseSmall(market, cost);
  if (side === 'buy') refuseBuy({ market, userId: origin.userId, cost, price: market.tick.mul(price) }, desk.ledger);
  const Kind = origin.type === firstStopLimit ? FirstStopLimit : StopLimitPro;
  // The bot works in whole lots, and `divToInt` drops what is left over: with a lot of 0.001,
  // 1.2345 coins become 1234 lots.
  return new Kind(desk, origin, market, {
    side,
    condition,
    price,
    amount: amount.divToInt(market.lot).toNumber(),
  });
}

/** Reads the distance by which the price must turn: a fraction between 0 and 1, and 0 only where no turn is needed. */
function turnOf(request: Body, name: string, isNeeded: boolean): SafeDecimal {
  const turn = decimal(request, name);
  if (turn.lt(0) || turn.gte(1) || (isNeeded && turn.isZero())) throw new UnfitField(name, 'a fraction');
  return turn;
}

/**
 * Reads one plan for all smart trades, then picks the bot by `smart_type`. The unit of `amount`
 * depends on that choice: base coins for a sale or a buy at a set price, quote coins otherwise.
 */
function smartTradeOf(desk: BotDesk, origin: BotOrigin, market: Market, request: Body) {
  const type = request.smart_type;
  const plan: SmartTradePlan = {
    buy: inSteps(market, request, 'buy'),
    trigger: inSteps(market, request, 'trigger'),
    loss: inSteps(market, request, 'loss_stop'),
    turn: turnOf(request, 'trailing_percentage', type === SmartTradeType.smart_trade_sell_only),
    buyTurn: turnOf(request, 'trailing_buy_percent', type === SmartTradeType.smart_trade_buy_only),
    amount: decimal(request, 'amount'),
  };
  const price = market.tick.mul(plan.buy ?? desk.matching.price(market));
  const isLimit = type === SmartTradeType.smart_trade && plan.buy !== undefined;
  if (type !== SmartTradeType.smart_trade_sell_only) {
    // 10 coins at 98 cost 980, while an amount of 1000 without a buy price is already the cost.
    const cost = isLimit ? plan.amount.mul(price) : plan.amount;
    refuseBuy({ market, userId: origin.userId, cost, price }, desk.ledger);
  }
  if (type === SmartTradeType.smart_trade_buy_only) {
    // Without this check the bot would follow the price down from a trigger of 0, which the price
    // doesn't reach.
    given(market, request, 'buy');
    refuseSmall(market, plan.amount);
    return new TrailingBuy(desk, origin, market, plan);
  }
  if (type === SmartTradeType.smart_trade_sell_only) {
    // The sale is valued at its trigger, which must be set: 2 coins at 120 count as 240.
    refuseSmall(market, plan.amount.mul(market.tick).mul(given(market, request, 'trigger')));
    return new TrailingSell(desk, origin, market, plan);
  }
  if (type !== SmartTradeType.smart_trade) throw new UnfitField('smart_type', 'one of the smart trades');
  // A bot that buys at once takes its profit only when the price turns, so this distance is needed.
  if (!plan.buy) turnOf(request, 'trailing_percentage', true);
  else if (given(market, request, 'trigger') <= plan.buy) throw new UnfitField('trigger', 'above the buy price');
  refuseSmall(market, plan.buy ? plan.amount.mul(market.tick).mul(plan.buy) : plan.amount);
  return new BuyThenSell(desk, origin, market, plan);
}

/**
 * Here `amount` is in base coins with or without a buy price. The trigger and the turn are both
 * required, and `buyTurn` is 0 because these bots don't wait for a turn before they buy.
 */
function trailingStopOf(desk: BotDesk, origin: BotOrigin, market: Market, request: Body) {
  const trigger = given(market, request, 'trigger');
  const plan: SmartTradePlan = {
    buy: inSteps(market, request, 'buy'),
    trigger,
    turn: turnOf(request, 'trailing_percentage', true),
    buyTurn: new SafeDecimal(0),
    amount: decimal(request, 'amount'),
  };
  const price = market.tick.mul(plan.buy ?? trigger);
  const cost = plan.amount.mul(price);
  refuseSmall(market, cost);
  // Without a buy price the bot sells coins that the user has, so the check for buys comes after
  // this line.
  if (!plan.buy) return new TrailingStopSell(desk, origin, market, plan);
  refuseBuy({ market, userId: origin.userId, cost, price }, desk.ledger);
  return new TrailingStopBuy(desk, origin, market, plan);
}

/**
 * Translates a request of the first generation into the newer form. Some of its settings are in the field
 * `customParam`.
 */
const firstStopLimitOf = ({ customParam, stop, limit, ...request }: Body): Body => ({
  ...request,
  ...(isRecord(customParam) ? customParam : {}),
  condition: stop,
  price: limit,
});

/** Bots that consist of an order that waits for its price. */
export const conditionalKind: BotKind = {
  types: [SL_Pro, smartTrade, firstStopLimit, trailingStop],
  services: [],
  create(desk, origin, body) {
    // Must come before the market is looked up, since `customParam` may hold the coins of the
    // pair.
    const request = origin.type === firstStopLimit ? firstStopLimitOf(body) : body;
    const market = desk.marketOf(request);
    refuseMaintenance(market, request);
    // Both kinds of stop limit have no entry here and fall through to `stopLimit`, which tells
    // them apart by the type of the origin.
    const start = { [smartTrade]: smartTradeOf, [trailingStop]: trailingStopOf }[origin.type as string] ?? stopLimit;
    return start(desk, origin, market, request);
  },
  example(trading, pair, type) {
    const { base, quote, minCost, tick, amountDecimals } = trading.marketOf(pair);
    const market = trading.marketOf(pair);
    // Takes a share of the current price and rounds it down to a whole price step.
    const at = (share: number) => trading.price(market).mul(share).divToInt(tick).mul(tick);
    const buy = at(0.99);
    // Worth about 100 times the minimum cost: with a minimum of 5 and a price of 99, 500 / 99
    // gives about 5.05 coins.
    const amount = new SafeDecimal(minCost).mul(100).div(buy).toDP(amountDecimals).toString();
    if (type === firstStopLimit || type === trailingStop) {
      const order = { base: base.code, quote: quote.code, amount };
      const [stop, coins] = [buy.toString(), { [quote.code]: buy.mul(amount).toString() }];
      const request =
        type === trailingStop
          ? { ...order, buy: stop, trigger: stop, trailing_percentage: '0.2' }
          : { customParam: { ...order, side: 'buy' }, stop, limit: stop };
      return { request: { ...request, ignore_state: true }, coins };
    }
    // The shares keep the order that `smartTradeOf` demands, with the trigger at 1.2 above the buy
    // at 0.99.
    const plan =
      type === SL_Pro
        ? { side: 'buy', condition: buy.toString(), price: buy.toString() }
        : {
            smart_type: SmartTradeType.smart_trade,
            buy: buy.toString(),
            trigger: at(1.2).toString(),
            loss_stop: at(0.8).toString(),
          };
    // The coins cover price × amount, which is what a buy at a set price puts aside when it
    // starts.
    return {
      request: { base: base.code, quote: quote.code, ignore_state: true, amount, ...plan },
      coins: { [quote.code]: buy.mul(amount).toString() },
    };
  },
};
