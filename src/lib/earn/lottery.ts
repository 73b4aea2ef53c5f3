import type { Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { withSpotToken } from '../trade/api/calls';

/** A bet on a coin's price: that it rises, that it falls, or a product for both. */
export const LotteryType = { CALL: 'C', PUT: 'P', ALL: 'ALL' } as const;
export type LotteryType = (typeof LotteryType)[keyof typeof LotteryType];

/** Coin that is put in. Products for the base coin come from another exchange and need a permission. */
export const LotteryDeribitInvestType = { QUOTE: 'QUOTE', BASE: 'BASE' } as const;
export type LotteryDeribitInvestType = (typeof LotteryDeribitInvestType)[keyof typeof LotteryDeribitInvestType];

export interface LotteryProduct {
  lottery_type: LotteryType;
  /** End of the product, in milliseconds. */
  expire_time: number;
  strike: string;
  /** Distance of the price from one prize to the next. */
  prize_ratio?: string;
  /** Price of a product for the base coin. */
  price?: string;
  settle_fee_ratio?: string;
}

export interface LotteryProducts {
  products?: LotteryProduct[];
  deribit_products?: LotteryProduct[];
}

const PAGE = 20;
const read = <T>(path: string, query?: object): Observable<T> =>
  withSpotToken.get<T>(`${hosts().FM_HOST}/lottery/${path}/`, query);
const change = (path: string, body: object): Observable<unknown> =>
  withSpotToken.post(`${hosts().FM_HOST}/lottery/${path}/`, body);
const pages =
  (path: string) =>
  (page_token?: string, limit = PAGE): Observable<unknown> =>
    read(path, { limit, page_token });

export const LotteryApi = {
  getCoins: () => read('coins'),
  getProducts: (query: object) => read<LotteryProducts>('products', query),
  getProductById: (query: object) => read<LotteryProduct>('product', query),
  getProductPrizeRatio: (query: { base: string; best_ask_price: string; price: string; quantity: string }) =>
    read<{ prize_ratio?: string }>('product/prizeratio', query),
  createLotteryOrder: (order: object) => change('invest', order),
  getLotteryOrderStatus: (order_id: string) => read('invest', { order_id }),
  collect: (order_id: string) => change('invest/collect', { order_id }),
  close: (order_id: string) => change('invest/close', { order_id }),
  getRunningLotteryOrders: pages('invest/records'),
  getHistoryLotteryOrders: pages('invest/paids'),
  getPermission: () => read('deribit_application'),
};

const byStrike = (one: LotteryProduct, other: LotteryProduct): number =>
  new SafeDecimal(one.strike).comparedTo(other.strike);

/**
 * Products of a type, those with the next end first; for the same end, the highest strike of a call or the lowest of a
 * put.
 */
export function orderedLotteries(products: readonly LotteryProduct[], type: LotteryType): LotteryProduct[] {
  const sign = type === LotteryType.CALL ? -1 : 1;
  return products
    .filter(({ lottery_type }) => lottery_type === type)
    .sort((one, other) => one.expire_time - other.expire_time || sign * byStrike(one, other));
}

const isFor = (type: LotteryType) => (product: LotteryProduct) =>
  product.lottery_type === type || product.lottery_type === LotteryType.ALL;

/** Ends that can be chosen for a type, the next one first. */
export const lotteryEnds = (products: readonly LotteryProduct[], type: LotteryType): number[] =>
  [...new Set(products.filter(isFor(type)).map(({ expire_time }) => expire_time))].sort((one, other) => one - other);

/** Products that can be chosen for an end. Strikes go up for a call, and down for a put. */
export function lotteryChoices(products: readonly LotteryProduct[], type: LotteryType, end: number): LotteryProduct[] {
  const sign = type === LotteryType.PUT ? -1 : 1;
  return products
    .filter((product) => isFor(type)(product) && product.expire_time === end)
    .sort((one, other) => sign * byStrike(one, other));
}

/**
 * Strike that a form shows once the user has chosen another end. The earlier strike stays where that end has no product
 * of the type.
 */
export const strikeAt = (products: readonly LotteryProduct[], type: LotteryType, end: number, chosen?: string) =>
  orderedLotteries(products, type).find(({ expire_time }) => expire_time === end)?.strike ?? chosen;

const PRIZES = [0, 1, 2, 101];

/** Prices at which each prize is reached. */
export function lotteryPrizes(
  { strike, prize_ratio, price, settle_fee_ratio }: LotteryProduct,
  type: LotteryType,
  asset: LotteryDeribitInvestType,
): { times: number; bonus: SafeDecimal }[] {
  const sign = type === LotteryType.PUT ? -1 : 1;
  const part = new SafeDecimal(price).div(new SafeDecimal(1).sub(new SafeDecimal(settle_fee_ratio)));
  return PRIZES.map((times) => ({
    times,
    bonus:
      asset === LotteryDeribitInvestType.QUOTE
        ? new SafeDecimal(strike).add(new SafeDecimal(prize_ratio).mul(times * sign))
        : new SafeDecimal(strike).div(new SafeDecimal(1).sub(part.mul(times * sign))),
  }));
}
