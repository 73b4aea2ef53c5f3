import { type Observable, throwError } from 'rxjs';
import { DCMV2 } from './dualCalls';
import { type DualProduct, isBaseSide } from './dualFigures';
import { DualInvestTag, type WireDualInvest, type WireDualOrder } from './wireDual';

const SERVER_VERSION = '2022093000';
const BY_HAND: readonly DualInvestTag[] = [
  DualInvestTag.takeProfit,
  DualInvestTag.dualCoin,
  DualInvestTag.buyTheDip,
  DualInvestTag.autoManualTakeProfit,
  DualInvestTag.autoManualBuytheDip,
];

interface NewDualOrder {
  product: DualProduct;
  /** In the coin that is put in. */
  investment: string;
  invest_tag: DualInvestTag;
  /** The trial fund pays, not the user. */
  activity_id?: string;
}

/**
 * Invests in a product by its terms. The amount goes out under the name of its coin: a product that takes the base coin
 * would otherwise read it as money. The bonus of a first investment is the service's to add.
 */
export function createOrderV2({
  product,
  investment,
  invest_tag,
  activity_id,
}: NewDualOrder): Observable<WireDualOrder> {
  if (!BY_HAND.includes(invest_tag)) return throwError(() => new Error(`invalid invest tag: ${invest_tag}`));
  const body: WireDualInvest = {
    invest_tag,
    base: product.base,
    product_id: product.product_id,
    base_profit: product.base_profit,
    profit_cos_ratio: product.origin_profit_cos_ratio,
    [isBaseSide(product) ? 'base_amount' : 'currency_amount']: investment,
    server_ver: SERVER_VERSION,
    ...(activity_id && { activity_id }),
  };
  return DCMV2.invest(body);
}
