import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SmartTradeType } from '@/lib/trade/wireBotSettings';
import { SymbolStatus } from '@/lib/trade/wireFunds';
import { Refusal } from '../../service';
import type { Coin } from '../coins';
import { Feed } from '../feed';
import type { Ledger } from '../ledger';
import type { Market } from '../markets';
import { BasketCourse, type TokenTerms } from './BasketCourse';

interface Token {
  readonly code: string;
  readonly coin: string;
  readonly price: number;
  readonly terms: TokenTerms;
  /** Whether nobody can buy the token any more. */
  readonly isStuck?: boolean;
}

const range = (target: number): TokenTerms => ({
  target,
  least: Math.abs(target) * 0.75,
  most: Math.abs(target) * 1.25,
});

const TOKENS: readonly Token[] = [
  { code: 'BTC3P', coin: 'BTC', price: 12, terms: range(3) },
  { code: 'BTC3M', coin: 'BTC', price: 9, terms: range(-3) },
  { code: 'DOGE2P', coin: 'DOGE', price: 4, terms: range(2) },
  { code: 'DOGE3P', coin: 'DOGE', price: 0.8, terms: range(3), isStuck: true },
];

/** US dollars for which a token is traded on a usual day. */
const TURNOVER = 500_000;
const AGE_DAYS = 90;
const PRICE_DECIMALS = 4;
const AMOUNT_DECIMALS = 2;
/** Most dollars that one order may spend; `ACCOUNT_QUOTA` is the most that an account may hold of a token. */
const QUOTA = 2000;
const ACCOUNT_QUOTA = 5000;
const STUCK = 40_300_600;
const STUCK_BOT = -51;
const OVER_LIMIT = 40_300_500;

export interface LeveragedMarket extends Market {
  readonly token: Token;
  readonly course: BasketCourse;
}

export const isLeveraged = (market: Market): market is LeveragedMarket => 'token' in market;

/** Markets of leveraged tokens, whose prices follow a coin several times over. */
export function leveragedMarkets(markets: readonly Market[], firstDay: number): LeveragedMarket[] {
  return TOKENS.flatMap((token) => {
    const coinMarket = markets.find(({ symbol }) => symbol === `${token.coin}/USDT`);
    if (!coinMarket) return [];
    const listedAt = (firstDay - AGE_DAYS) * DAY_IN_SECONDS;
    const scales = { mark: 10 ** coinMarket.priceDecimals, token: 10 ** PRICE_DECIMALS };
    const start = { second: listedAt, price: token.price };
    const volumeShare = (TURNOVER / token.price) * (coinMarket.base.price / coinMarket.base.turnover);
    const course = new BasketCourse(coinMarket.feed, token.terms, scales, start, volumeShare);
    const base: Coin = {
      code: token.code,
      name: `${token.coin} ${Math.abs(token.terms.target)}x ${token.terms.target > 0 ? 'long' : 'short'}`,
      price: token.price,
      turnover: TURNOVER,
      dailyStep: coinMarket.base.dailyStep * Math.abs(token.terms.target),
      age: AGE_DAYS,
    };
    return {
      ...coinMarket,
      symbol: `${token.code}/USDT`,
      base,
      priceDecimals: PRICE_DECIMALS,
      amountDecimals: AMOUNT_DECIMALS,
      tick: new SafeDecimal(`1e-${PRICE_DECIMALS}`),
      lot: new SafeDecimal(`1e-${AMOUNT_DECIMALS}`),
      feed: new Feed(course),
      listedAt,
      isNew: false,
      funding: {},
      state: SymbolStatus.normal,
      follows: coinMarket,
      token,
      course,
    };
  });
}

/** Data of a leveraged token, in the words of its service. */
export function tokenRecord({ token, course, follows }: LeveragedMarket, second: number) {
  const { from, perpetual, usdt } = course.basket(second);
  return {
    mark: String(follows ? follows.feed.price(second) / 10 ** follows.priceDecimals : 0),
    perpetual: perpetual.toFixed(8),
    usdt: usdt.toFixed(8),
    minLeverage: String(token.terms.least),
    maxLeverage: String(token.terms.most),
    basketTime: from * 1000,
    quota: String(QUOTA),
    accountQuota: String(ACCOUNT_QUOTA),
  };
}

/** Refuses a bot that would buy a stuck token. */
export function refuseStuckBot(market: Market | undefined, request: Readonly<Record<string, unknown>>): void {
  if (!market || !isLeveraged(market) || !market.token.isStuck) return;
  const isSale = request.side === 'sell' || request.smart_type === SmartTradeType.smart_trade_sell_only;
  if (!isSale) throw new Refusal(STUCK_BOT, `${market.base.code} can't be bought`);
}

interface Buy {
  readonly market: Market;
  readonly userId: string;
  readonly cost: SafeDecimal;
  /** Price of one token. */
  readonly price: SafeDecimal;
}

/** Refuses to buy a stuck token, or more than the limits allow, whatever a form has let through. */
export function refuseBuy({ market, userId, cost, price }: Buy, ledger: Ledger): void {
  if (!isLeveraged(market)) return;
  if (market.token.isStuck) throw new Refusal(STUCK, `${market.base.code} can't be bought`);
  const held = ledger.free(userId, market.base.code).add(ledger.held(userId, market.base.code)).mul(price);
  const limit = cost.gt(QUOTA) ? QUOTA : held.add(cost).gt(ACCOUNT_QUOTA) ? ACCOUNT_QUOTA : undefined;
  if (limit) throw new Refusal(OVER_LIMIT, `More than ${limit}`, { limit: String(limit), quote: market.quote.code });
}
