import type { Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { DAY } from '@/lib/common/durations';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { withSpotToken } from '../trade/api/calls';

/** A loan against a coin. The debt at the end depends on where the price ends between two strikes. */
export interface LendProduct {
  /** Yearly interest as a fraction. */
  api: string;
  price: string;
  /** Part of the coin's value that is lent, in percent. */
  put_strike_ratio: string;
  /** End of the loan, in milliseconds. */
  expire_time: number;
}

export interface LendOrder extends Omit<LendProduct, 'price'> {
  /** Price of the coin when the loan began. */
  tag_price: string;
  invest_amount: string;
  create_time: number;
  put_strike: string;
  call_strike: string;
  /** Part of a gain above the upper strike that is owed, in percent. */
  rebate_ratio: string;
  loan_amount: string;
  /** Interest that the service has fixed. */
  api_amount: string;
  put_amount: string;
  call_amount: string;
  /** Whether the interest was paid at the beginning. The service spells the name so. */
  pay_proft_first: boolean;
}

const PAGE = 20;
const at = (path: string): string => `${hosts().FM_HOST}/structured_lend/${path}`;
const read = <T>(path: string, query?: object): Observable<T> => withSpotToken.get<T>(at(path), query);
const change = (path: string, body: object): Observable<unknown> => withSpotToken.post(at(path), body);

export const StructuredLendApi = {
  getPermission: () => read('application/'),
  getSupportCoins: () => read('coins/'),
  getProducts: (base: string) => read('products/', { base }),
  getProductById: (query: object) => read('product/', query),
  getSLendSqNum: () => read('invest/seq_number/'),
  createSLendOrder: (order: object) => change('invest/', order),
  getOrderStatusById: (order_id: string) => read('invest/', { order_id }),
  /** Closes a loan. This is the only address without a slash at its end. */
  close: (order_id: string) => change('invest/close', { order_id }),
  collect: (order_id: string) => change('invest/collect/', { order_id }),
  repay: (order_id: string) => change('invest/manual_repay/', { order_id }),
  getRunningSLendOrders: (page_token?: string, limit = PAGE) => read('invest/records/', { limit, page_token }),
  getHistorySLendOrders: (page_token?: string, limit = PAGE) => read('invest/paids/', { limit, page_token }),
};

const interestOf = (loan: SafeDecimal, rate: string, lasts: number): SafeDecimal =>
  loan
    .mul(rate)
    .mul(lasts)
    .div(365 * DAY);

/** Sum that the user would be lent now, and the interest until the end. */
export function calcPreLendAndApi({ price, put_strike_ratio, api, expire_time }: LendProduct, amount: DecimalInput) {
  const expectLend = new SafeDecimal(price).mul(amount).mul(put_strike_ratio).div(100);
  return { expectLend, expectFee: interestOf(expectLend, api, expire_time - now()) };
}

const loanOf = ({ tag_price, invest_amount, put_strike_ratio }: LendOrder): SafeDecimal =>
  new SafeDecimal(tag_price).mul(invest_amount).mul(put_strike_ratio).div(100);

const ownInterest = (order: LendOrder): SafeDecimal =>
  interestOf(loanOf(order), order.api, order.expire_time - order.create_time);

export function calcFee(order: LendOrder): SafeDecimal {
  const fixed = new SafeDecimal(order.api_amount);
  return fixed.gt(0) ? fixed : ownInterest(order);
}

/** Sum that a price below the lower strike takes off the debt. For a price above the strike it is negative. */
export const calcPutAmount = ({ put_strike, invest_amount, put_amount }: LendOrder, price?: DecimalInput) =>
  price === undefined ? new SafeDecimal(put_amount) : new SafeDecimal(put_strike).sub(price).mul(invest_amount);

/** Sum that a price above the upper strike adds to the debt. For a price below the strike it is negative. */
export const calcCallAmount = (
  { call_strike, invest_amount, rebate_ratio, call_amount }: LendOrder,
  price?: DecimalInput,
): SafeDecimal =>
  price === undefined
    ? new SafeDecimal(call_amount)
    : new SafeDecimal(price).sub(call_strike).mul(invest_amount).mul(rebate_ratio).div(100);

/** Debt at the end of the loan, if the price ended at `price`. */
export function calcOrderDebt(order: LendOrder, price?: DecimalInput): SafeDecimal {
  const interest = order.pay_proft_first ? new SafeDecimal(0) : ownInterest(order);
  const end = SafeDecimal.known(price);
  if (end?.lt(order.put_strike)) return loanOf(order).add(interest).sub(calcPutAmount(order, end));
  if (end?.gt(order.call_strike)) return loanOf(order).add(interest).add(calcCallAmount(order, end));
  return new SafeDecimal(order.loan_amount).add(interest);
}

const USUAL_RATE = '0.04';

/** Product whose interest is nearest to the wanted rate; of two that are equally near, the first. */
export function defaultLendProduct<Product extends Pick<LendProduct, 'api'>>(
  products: readonly Product[],
  rate: DecimalInput = USUAL_RATE,
): Product | undefined {
  const distance = ({ api }: Product) => new SafeDecimal(api).sub(rate).abs();
  return products.reduce<Product | undefined>(
    (nearest, product) => (nearest && distance(nearest).lte(distance(product)) ? nearest : product),
    undefined,
  );
}
