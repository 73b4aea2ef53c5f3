import { defer, type Observable } from 'rxjs';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { DCAutoApi } from './dualAutoCalls';
import { DCMV2 } from './dualCalls';
import type { DualProduct } from './dualFigures';
import { amountField, DualInvestTag, type WireDualInvest, type WireDualOrder } from './wireDual';
import { DCAutoSubOrderType, OrderReinvestState } from './wireDualAuto';

const SERVER_VERSION = '2022093000';
const AUTOMATIC: readonly DualInvestTag[] = [DualInvestTag.dualCoinAuto, DualInvestTag.takeProfitAuto];

export interface NewDualOrder {
  product: DualProduct;
  /** Sum to invest, in the coin that is put in. */
  investment: string;
  invest_tag: DualInvestTag;
  /** Id of a trial, for which the trial fund pays instead of the user. */
  activity_id?: string;
}

/** Request for an investment. The service itself adds the bonus of a first investment. */
function investBody({ product, investment, invest_tag, activity_id }: NewDualOrder): WireDualInvest {
  if (DualInvestTag[invest_tag] === undefined) throw new Error(`invalid invest tag: ${invest_tag}`);
  return {
    invest_tag,
    base: product.base,
    product_id: product.product_id,
    base_profit: product.base_profit,
    profit_cos_ratio: product.origin_profit_cos_ratio,
    [amountField(invest_tag)]: investment,
    server_ver: SERVER_VERSION,
    ...(activity_id && { activity_id }),
  };
}

export interface NewDualStrategy extends NewDualOrder {
  /** Lowest return that the user accepts, in percent a year. */
  lowestAnnualized: DecimalInput;
  /** Longest time of an investment, in days. */
  longestPeriod: DecimalInput;
  /** Rule for choosing products: `limit` is in percent, `maxLimit` is a price. */
  subOrderConfig?: { type: DCAutoSubOrderType; limit: DecimalInput; maxLimit?: string };
}

const fractionOf = (percent: DecimalInput): string => new SafeDecimal(percent).div(100).toString();

/** Request for a strategy with its first product. */
export function strategyBody(order: NewDualOrder & Partial<NewDualStrategy>) {
  const { product, invest_tag, lowestAnnualized, longestPeriod, subOrderConfig: config } = order;
  const days = SafeDecimal.known(longestPeriod)?.toNumber();
  if (days === undefined) throw new Error(`invalid longest period: ${longestPeriod}`);
  const price_limit = config ? config.maxLimit : product.strike;
  return {
    invest_tag,
    base: product.base,
    qv_order_type: 'dual_auto',
    sub_order_type: config?.type ?? DCAutoSubOrderType.price_limit,
    auto_state: AUTOMATIC.includes(invest_tag) ? OrderReinvestState.open : OrderReinvestState.close,
    conf: {
      ...(config && { bound_min: fractionOf(config.limit) }),
      ...(price_limit && { price_limit }),
      target_min: fractionOf(lowestAnnualized),
      longest_period: days,
    },
    first_invest: investBody(order),
  };
}

/**
 * Invests in a product by its terms, once. An automatic tag begins a strategy that goes on with other products, and
 * needs all fields of a strategy.
 */
export function createOrderV2(order: NewDualStrategy): Observable<unknown>;
export function createOrderV2(order: NewDualOrder): Observable<WireDualOrder>;
export function createOrderV2(order: NewDualOrder & Partial<NewDualStrategy>): Observable<unknown> {
  return defer((): Observable<unknown> => {
    if (!AUTOMATIC.includes(order.invest_tag)) return DCMV2.invest(investBody(order));
    const { auto_state, ...body } = strategyBody(order);
    return DCAutoApi.invest(body);
  });
}

/** Begins a strategy with its first product. */
export const createOrderV3 = (order: NewDualStrategy) => defer(() => DCAutoApi.invest(strategyBody(order)));

interface NewCycle {
  product: DualProduct;
  investment: string;
  subOrderType: DCAutoSubOrderType;
  /**
   * Target for buying, as `sellTarget` is for selling: a price for `cycle_buy`, otherwise a distance from the price in
   * percent.
   */
  buyTarget: string;
  sellTarget?: string;
  lowestAnnualized?: DecimalInput;
  longestPeriod?: DecimalInput;
}

/** Request for a strategy that buys low and sells high in turn. */
export function cycleBody({ product, investment, subOrderType, buyTarget, sellTarget, ...limits }: NewCycle) {
  const { lowestAnnualized, longestPeriod } = limits;
  const invest_tag = DualInvestTag.dualCoinAuto;
  const targets =
    subOrderType === DCAutoSubOrderType.cycle_buy
      ? { buy_price: buyTarget, sell_price: sellTarget }
      : { buy_bound_min: fractionOf(buyTarget), ...(sellTarget && { change_bound_min: fractionOf(sellTarget) }) };
  return {
    invest_tag,
    base: product.base,
    qv_order_type: 'dual_auto',
    sub_order_type: subOrderType,
    conf: {
      ...targets,
      ...(longestPeriod && { longest_period: new SafeDecimal(longestPeriod).toNumber() }),
      ...(lowestAnnualized && { target_min: fractionOf(lowestAnnualized) }),
    },
    first_invest: investBody({ product, investment, invest_tag }),
  };
}

export const createBuyAndSellBotOrder = (order: NewCycle) => defer(() => DCAutoApi.invest(cycleBody(order)));
