/*
 * Creates recurring buys from two shapes of request: `aip` has its coin and rules at the top
 * level, the other type has them in a `portfolio` of exactly one record. Both paths find the
 * market and complete the rules before they construct a bot, so an unfit field or a short balance
 * throws without leaving one behind.
 */
import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { isRecord, UnfitField } from '../../../fields';
import { Refusal } from '../../../service';
import type { Market } from '../../markets';
import { type BotDesk, type BotOrigin, NOT_ENOUGH_BALANCE } from '../Bot';
import type { BotKind } from '../BotKind';
import { refuseMaintenance } from '../newBot';
import { type Body, decimal } from '../request';
import { type BuyRules, readRules, STAKED_COINS } from './buyRules';
import { copyBotService } from './copyBotService';
import { OlderRecurringBuy } from './OlderRecurringBuy';
import { RecurringBuy } from './RecurringBuy';

const { aip, enhanced_aip } = ExchangeOrderType;
/** Number of buys that the user of an example can pay. */
const BUYS = 20;

export const recurringBuyKind: BotKind = {
  types: [enhanced_aip, aip],
  services: [copyBotService],
  create: (desk, origin, request) =>
    origin.type === aip ? createOlder(desk, origin, request) : create(desk, origin, request),
  example(trading, pair, type) {
    const { base, quote, minCost } = trading.marketOf(pair);
    // With a `minCost` of 5, each buy is 50 and the example user gets 1000, enough for 20 buys.
    const perVolume = new SafeDecimal(minCost).mul(10);
    const coin = { base: base.code, interval: DAY_IN_SECONDS, per_volume: perVolume.toString() };
    const bot = type === aip ? coin : { portfolio: [coin], enable_staking: base.code in STAKED_COINS };
    return {
      request: { quote: quote.code, ignore_state: true, ...bot },
      coins: { [quote.code]: perVolume.mul(BUYS).toString() },
    };
  },
};

/**
 * Where a field stands both outside and inside `qv_order_data`, the inner one wins, as it is
 * spread last.
 */
function create(desk: BotDesk, origin: BotOrigin, sent: Body): RecurringBuy {
  // Copies have their settings one level deeper.
  const request = { ...sent, ...(isRecord(sent.qv_order_data) && sent.qv_order_data) };
  // Entries that aren't records are dropped before the count, so a missing or empty list is
  // refused just like two coins.
  const [coin, ...more] = Array.isArray(request.portfolio) ? request.portfolio.filter(isRecord) : [];
  if (!coin || more.length > 0) throw new UnfitField('portfolio', 'one coin');
  const market = desk.marketOf({ base: coin.base, quote: request.quote });
  refuseMaintenance(market, request);
  const stakes = request.enable_staking === true;
  if (stakes && !(market.base.code in STAKED_COINS)) throw new UnfitField('enable_staking', 'false for this coin');
  // A missing time reads as 0, which lies in the past, so the bot starts at once.
  const startAt = decimal(request, 'trigger_time').toNumber();
  const isLater = startAt > desk.clock.now();
  const rules = allRules(market, coin);
  // A bot with a later start skips this check, as the user may still pay in before then.
  if (!isLater) refuseUnpaid(desk, origin, market, rules);
  // A time that has already passed is handed on as 0, the same as a missing one.
  return new RecurringBuy(desk, origin, market, rules, isLater ? startAt : 0, stakes);
}

function createOlder(desk: BotDesk, origin: BotOrigin, request: Body): RecurringBuy {
  const market = desk.marketOf(request);
  const rules = allRules(market, request);
  refuseUnpaid(desk, origin, market, rules);
  return new OlderRecurringBuy(desk, origin, market, rules);
}

/**
 * `readRules` may leave fields out, but a new bot can't do without an interval and an amount per
 * buy. Only the price limit has a default, 0.
 */
function allRules(market: Market, body: Body): BuyRules {
  const { interval, perVolume, priceLimit = new SafeDecimal(0) } = readRules(market, body);
  if (!interval) throw new UnfitField('interval', 'given');
  if (!perVolume) throw new UnfitField('per_volume', 'given');
  return { interval, perVolume, priceLimit };
}

/** Refuses a bot that starts at once where the user can't pay its first buy. */
function refuseUnpaid({ ledger }: BotDesk, { userId }: BotOrigin, { quote }: Market, { perVolume }: BuyRules): void {
  // A balance that equals one buy is enough: with 50 per buy, 50 passes and 49.99 is refused.
  if (ledger.free(userId, quote.code).gte(perVolume)) return;
  throw new Refusal(NOT_ENOUGH_BALANCE, `Not enough balance: ${quote.code}`);
}
