import type { MessageKey } from '@/locales/en';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { CustomParam } from '../../trade/api/orderRequest';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { ExchangeOrderSide, ExchangeOrderType } from '../../trade/wireOrderTypes';
import { checkRequiredParamsEmpty } from '../grid/createCheck';
import { type GridShape, getPriceInterverArr } from '../grid/ladder';
import type { InvestState } from '../investState';
import { isSet } from '../isSet';
import { SimpleTrading } from '../SimpleTrading';
import { type AmountInput, TextAndSliderSyncTool } from '../TextAndSliderSyncTool';
import { type LeverageLimits, leverageQuotaError } from './leverageQuota';

const { formatterDecimalToStr } = NumberCommonUtils;
const LEAST_ORDERS = 2;
const MOST_ORDERS = 10;

/** One buy or sale in several limit orders of the same amount, spread between two prices. */
export interface SeparateForm extends GridShape {
  symbol: SymbolRecord;
  side: ExchangeOrderSide;
  /** Amount of each order, in the base coin. */
  amount: AmountInput;
  /**
   * Balance in the base coin; `quoteAvailable` is that in the quote coin. Both are decimal texts, absent until they are
   * known.
   */
  baseAvailable?: string;
  quoteAvailable?: string;
  baseTotalBalance?: string;
  leverageCoinInfo?: LeverageLimits;
  /** Latest price; absent until it is known. */
  latest?: string;
}

export interface SeparateUserParams extends Omit<SeparateForm, 'amount'> {
  /** Prices of the orders; empty while there is no range. */
  limitPrices: string[];
  perAmount: string;
  /** Position of the slider, from 0 to 1; absent while it stays where the user has left it. */
  investPercent?: number;
  /** Value of all orders together, in the quote coin. */
  volume: string;
  /** Balance in the coin that is spent; empty until it is known. */
  available: string;
  /** Smallest amount of each order; empty where the market has no limit. */
  minInvest: string;
  state: InvestState['state'];
  emptyErrors: MessageKey[];
}

/** Figures that the form shows beside its fields. */
function getUserParams({ amount, ...form }: SeparateForm): SeparateUserParams {
  const { symbol, side, top, bottom, count } = form;
  const isBuy = side === ExchangeOrderSide.buy;
  const prices = (getPriceInterverArr(form) ?? []).map((price) => price.toDP(symbol.precision, SafeDecimal.ROUND_DOWN));
  const priceSum = SafeDecimal.sum(prices);
  const balance = isBuy ? form.quoteAvailable : form.baseAvailable;
  const available = balance ? formatterDecimalToStr(balance, isBuy ? symbol.precision : symbol.amount) : '';
  // Cost in the balance's coin when each order has an amount of 1.
  const price = isBuy ? priceSum : prices.length;
  const funds = { side: ExchangeOrderSide.buy, available, price, decimals: symbol.amount };
  const [perAmount, investPercent] = TextAndSliderSyncTool.investAndInvestPercent(amount, funds);
  const minInvest = SimpleTrading.getMinAmount(symbol, bottom)?.toString() ?? '';
  const isLarge = available !== '' && SafeDecimal.mul(perAmount, price).gt(available);
  const isSmall = isSet(perAmount) && new SafeDecimal(perAmount).lt(minInvest);
  return {
    ...form,
    limitPrices: prices.map((each) => each.toFixed(symbol.precision)),
    perAmount,
    investPercent,
    volume: formatterDecimalToStr(priceSum.mul(perAmount), symbol.precision),
    available,
    minInvest,
    state: isLarge ? 'large' : isSmall ? 'small' : 'normal',
    emptyErrors: [
      ...checkRequiredParamsEmpty(top, bottom, count),
      ...(isSet(perAmount) ? [] : (['trade_grid_per_volume'] as const)),
    ],
  };
}

/** Checks the form and answers its orders, from the lowest price up; throws the text of the first error. */
function getCreateOrderRequest(params: SeparateUserParams, $st: TextLookup): CustomParam[] {
  const { symbol, side, top, bottom, limitPrices, perAmount, state, minInvest } = params;
  const { base, quote, baseDisplay } = symbol;
  if (params.emptyErrors.length > 0) throw $st('trade_params_not_fill_enough');
  if (new SafeDecimal(bottom).gte(top)) throw $st('trade_bottom_need_lower_than_high');
  if (limitPrices.length < LEAST_ORDERS || limitPrices.length > MOST_ORDERS) {
    throw $st('separate_row_wrong', { min: LEAST_ORDERS, max: MOST_ORDERS });
  }
  if (state === 'small') throw $st('trade_error_low_amount', { amount: `${minInvest} ${baseDisplay}` });
  if (state === 'large') throw $st('trade_error_balance_not_enough');
  const cost = SafeDecimal.sum(limitPrices.map((price) => SafeDecimal.mul(price, perAmount)));
  const overQuota =
    side === ExchangeOrderSide.buy && leverageQuotaError({ ...params, price: params.latest, cost, quote }, $st);
  if (overQuota) throw overQuota;
  return limitPrices.map((limitPrice) => {
    const price = SimpleTrading.parsePriceSupportTrading(limitPrice, symbol, $st).toString();
    const amount = SimpleTrading.parseAmountSupportTrading(perAmount, symbol, price, $st).toString();
    return { base, quote, side, type: ExchangeOrderType.limit, price, amount };
  });
}

/** Form of several limit orders by hand, spread between two prices. */
export const SeparateTradingProcessor = { getUserParams, getCreateOrderRequest };
