import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import {
  getPositionChanged,
  getPositionSide,
  isFuturesLimit,
  isOpenCloseMode,
  type PositionSideChanged,
} from '../account/orderRules';
import type { FuturesPosition } from '../account/positions';
import { rowOfLeverage } from '../contract/leverageTables';
import type { FuturesError } from '../futuresErrors';
import { CustomOrderSide, CustomOrderType, type FuturePositionSide, InvestSymbolSide } from '../wireFutures';
import { getPositionReverseQty, getReversePosition } from './futuresTradeUtils';
import { liquidationAfter, type OrderTerms } from './liquidationAfter';
import { boundsOf, type Sum } from './orderBounds';
import { pricesOf } from './orderPrices';
import type { FuturesTradeParams } from './verifyFuturesOrder';

const { formatterDecimalToStr } = NumberCommonUtils;
const { ROUND_CEIL } = SafeDecimal;

/** Input of the user in an order form. */
export interface FuturesForm {
  symbolInfo: SymbolRecord;
  orderSide: CustomOrderSide;
  orderTypeUI: 'limit' | 'market';
  reduceOnly: boolean;
  postOnly: boolean;
  investSide: InvestSymbolSide;
  price: string;
  /** Size of the order, in the unit of `investSide`. */
  qty: string;
  /** Latest price; absent until it is known. */
  curPrice?: string;
  /** Price that the order waits for; absent for an order that doesn't wait. */
  triggerPrice?: string;
  /** Margin of an old order, which is free because this order takes its place. */
  releaseOrderMargin?: string;
  /** Part of a position to close, in percent, where the slider was moved. */
  ratio?: number;
}

/** Everything that an order depends on, as the exchange sends it, each absent until it is known. */
export interface KnownOfOrder extends Partial<OrderTerms> {
  markPrice?: string;
}

/** Figures that the user confirms before the order goes out. */
export interface TradeConformParams
  extends Pick<FuturesForm, 'symbolInfo' | 'orderSide' | 'postOnly' | 'reduceOnly' | 'price'> {
  orderType: CustomOrderType;
  investSide: FuturesTradeParams['investSide'];
  curPrice: string;
  available: string;
  qty: string;
  marginType?: OrderTerms['info']['marginType'];
  leverage?: number;
  estLiqPrice: string;
  sideChanged?: PositionSideChanged;
  positionSide?: FuturePositionSide;
}

/** Figures of an order form. Those that aren't known yet are absent or empty. */
export interface FuturesFigures {
  position?: FuturesPosition;
  available: string;
  /** Largest order, in the unit of the amount. */
  canBuyDisplay: string;
  marginNeed: string;
  /** Price at which the exchange will close the position; empty where no price does that. */
  estLiqPrice: string;
  /** Whether there is an opposite position that the order can close. */
  enableReduceOnly: boolean;
  isCloseQtyGtPositionQty: boolean;
  /** Error in the amount; none for a good one. */
  errorInfo?: FuturesError;
  investQty: string;
  tradeParams: FuturesTradeParams;
  tradeConformParams: TradeConformParams;
}

function orderTypeOf({ orderTypeUI, postOnly, investSide }: FuturesForm): CustomOrderType {
  if (orderTypeUI === 'limit') return postOnly ? CustomOrderType.POST : CustomOrderType.LIMIT;
  return investSide === InvestSymbolSide.base ? CustomOrderType.MARKET_QTY : CustomOrderType.MARKET_AMT;
}

function liquidationText({ form, prices }: Sum, quantity: string, terms: OrderTerms): string {
  const { symbolInfo: symbol, orderSide: side, postOnly } = form;
  if (!new SafeDecimal(quantity).gt(0) || !prices.fill) return '';
  const waits = postOnly || !new SafeDecimal(prices.fill).eq(prices.last);
  const order = { symbol, side, quantity, price: prices.fill, waits };
  return liquidationAfter(order, terms)?.toString() ?? '';
}

/** Margin that an order takes if no part of it closes a position. */
function marginNeedOf({ form, prices, investSide, investQty }: Sum, terms: OrderTerms | undefined): string {
  if (form.reduceOnly) return '0';
  if (!terms || !investQty || !prices.trade) return '';
  const value = SafeDecimal.mul(investQty, investSide === InvestSymbolSide.base ? prices.trade : 1);
  return value.div(terms.info.leverage).toString();
}

/** Whether the user wants to close more of a position than there is; false without a position. */
function isTooMuchToClose({ form, known, prices, closes }: Sum): boolean {
  if (!form.reduceOnly || closes.isZero()) return false;
  const value = closes.mul(prices.mark || prices.last);
  const held = { base: closes, quote: value, cost: value.div(known.info?.leverage ?? 1) };
  return SafeDecimal.abs(form.qty).gt(held[form.investSide]);
}

/** Typed size as an amount of the coin or as its value; typed margin counts times the leverage. */
function investOf({ investSide, qty }: FuturesForm, info: KnownOfOrder['info'], places: number): string {
  const isCost = investSide === InvestSymbolSide.cost;
  if (!qty || (isCost && !info)) return '';
  return formatterDecimalToStr(SafeDecimal.mul(qty, isCost ? info?.leverage : 1), places);
}

/** Whether the user has typed the whole value of the position, as rounded on screen. */
function closesAll({ form, known, places, closes }: Sum, most: string): boolean {
  if (!form.reduceOnly || closes.isZero()) return false;
  const unit = form.investSide === InvestSymbolSide.cost ? known.info?.leverage : 1;
  return !!unit && new SafeDecimal(form.qty).gte(formatterDecimalToStr(new SafeDecimal(most).div(unit), places));
}

/**
 * Size of the order as it is checked, and the same in the coin. The slider closes its part of the position. A
 * position's value depends on the mark price, an order's on other prices: so a user who closes the whole value closes
 * the whole amount, and nothing is left.
 */
function amountsOf(sum: Sum, most: string) {
  const { form, prices, places, investSide, investQty, closes } = sum;
  const { symbolInfo, reduceOnly, ratio } = form;
  if (investSide === InvestSymbolSide.base) return { amount: investQty, baseInvest: investQty };
  if (reduceOnly && ratio !== undefined) {
    const part = new SafeDecimal(ratio).div(100);
    return {
      amount: formatterDecimalToStr(part.mul(most), places, ROUND_CEIL),
      baseInvest: formatterDecimalToStr(part.mul(closes), symbolInfo.amount, ROUND_CEIL),
    };
  }
  if (closesAll(sum, most)) return { amount: investQty, baseInvest: formatterDecimalToStr(closes, symbolInfo.amount) };
  const bought = prices.trade && investQty ? new SafeDecimal(investQty).div(prices.trade) : undefined;
  return { amount: investQty, baseInvest: bought ? formatterDecimalToStr(bought, symbolInfo.amount) : '' };
}

/**
 * Everything that an order form shows, and the order that it makes. Until the account, the prices, the fee and the
 * leverage tiers are known, there is no figure for an order that opens something, and no check passes.
 */
export function tradeParamsOf(form: FuturesForm, known: KnownOfOrder): FuturesFigures {
  const { symbolInfo: symbol, orderSide: side, reduceOnly } = form;
  const { account, info, feeRate, leverageConfig } = known;
  const orderType = orderTypeOf(form);
  const investSide = form.investSide === InvestSymbolSide.base ? InvestSymbolSide.base : InvestSymbolSide.quote;
  const places = investSide === InvestSymbolSide.base ? symbol.amount : (symbol.precisionCost ?? 0);
  const prices = pricesOf(form, known.markPrice);
  const isPriced = prices.mark !== '' && prices.last !== '';
  const terms =
    account && info && feeRate && leverageConfig && isPriced ? { account, info, feeRate, leverageConfig } : undefined;

  const positionSide = account && getPositionSide(account.positionMode, reduceOnly, side);
  const held = account?.positionMap.get(symbol.symbol) ?? [];
  const { position, rPosition } = positionSide ? getReversePosition(held, positionSide, account.positionMode) : {};
  const opensBeside = !reduceOnly && isOpenCloseMode(account?.positionMode);
  const closes = getPositionReverseQty(side, position, opensBeside);
  const investQty = investOf(form, info, places);
  const sum: Sum = { form, known, prices, places, investSide, investQty, closes, position, rPosition };
  const { canBuy, canBuyDisplay, esNotional, errorInfo } = boundsOf(sum, terms);
  const { amount, baseInvest } = amountsOf(sum, canBuyDisplay);

  const available = account ? (account.balanceMap.get(symbol.quote)?.availableMargin ?? '0') : '';
  const estLiqPrice = !reduceOnly && terms ? liquidationText(sum, baseInvest, terms) : '';
  const order = { orderType, investSide, available, reduceOnly, price: form.price, leverage: info?.leverage };
  const isKnown = reduceOnly || prices.mark !== '';
  return {
    position,
    available,
    canBuyDisplay,
    marginNeed: marginNeedOf(sum, terms),
    estLiqPrice,
    enableReduceOnly: !closes.isZero(),
    isCloseQtyGtPositionQty: isTooMuchToClose(sum),
    errorInfo,
    investQty,
    tradeParams: {
      ...order,
      symbol,
      side,
      amount,
      baseInvest,
      curPrice: !isKnown ? '' : isFuturesLimit(orderType) ? prices.last : prices.average || prices.last,
      markPrice: prices.mark,
      canBuy,
      esNotional,
      leverageConfigRow: rowOfLeverage(leverageConfig, info?.leverage),
      positionMode: account?.positionMode,
      riskState: account?.riskState,
      feeRate,
    },
    tradeConformParams: {
      ...order,
      symbolInfo: symbol,
      orderSide: side,
      postOnly: form.postOnly,
      curPrice: prices.last,
      qty: investQty,
      marginType: info?.marginType,
      estLiqPrice,
      sideChanged:
        account && baseInvest !== ''
          ? getPositionChanged(SafeDecimal.mul(baseInvest, side === CustomOrderSide.BUY ? 1 : -1), reduceOnly, position)
          : undefined,
      positionSide,
    },
  };
}
