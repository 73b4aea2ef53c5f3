import { type GridShape, getPriceInterverArr } from '@/lib/bot-trading/grid/ladder';
import { type AmountInput, TextAndSliderSyncTool } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { SAFE_PART } from '../account/openable';
import { getPositionSide, isOpenCloseMode } from '../account/orderRules';
import type { FuturesPosition } from '../account/positions';
import type { FuturesAccount } from '../account/toAccount';
import { rowOfLeverage } from '../contract/leverageTables';
import { CustomOrderSide, CustomOrderType, InvestSymbolSide } from '../wireFutures';
import { getPositionReverseQty, getReversePosition } from './futuresTradeUtils';
import { TradeValidator } from './TradeValidator';
import type { FuturesForm, KnownOfOrder } from './tradeParamsOf';
import type { FuturesTradeParams } from './verifyFuturesOrder';

const { formatterDecimalToStr } = NumberCommonUtils;
const { ROUND_CEIL, ROUND_DOWN } = SafeDecimal;

export const SPLIT_TRADE_MAX_COUNT = 20;

/** One purchase or sale in several limit orders, spread between two prices. */
export interface SplitForm
  extends GridShape,
    Pick<FuturesForm, 'symbolInfo' | 'orderSide' | 'reduceOnly' | 'postOnly' | 'investSide' | 'curPrice'> {
  /** Size of each order, in the unit of `investSide`. */
  amount: AmountInput;
}

export interface SplitParams {
  form: SplitForm;
  /** Size of each order; `investPercent` is the same as a part of the largest size, for the slider. */
  perAmount: string;
  investPercent?: number;
  /** Limit prices of the orders, from the lowest up. */
  limitPrices: string[];
  /** Smallest size of each order; `canBuy` is the largest. Both are empty until they are known. */
  minInvest: string;
  canBuy: string;
  /** Value of the position once all orders have filled. */
  esNotional: string;
  /** Value of all orders together, in the quote coin. */
  volume: string;
  orders: FuturesTradeParams[];
}

interface Rung {
  price: SafeDecimal;
  /** Price at which the order fills: a sale below the market fills at the market price. */
  worst: SafeDecimal;
}

function rungsOf(form: SplitForm): Rung[] {
  const prices = new SafeDecimal(form.count).gt(SPLIT_TRADE_MAX_COUNT) ? undefined : getPriceInterverArr(form);
  return (prices ?? []).map((each) => {
    const price = each.toDecimalPlaces(form.symbolInfo.precision, ROUND_DOWN);
    return { price, worst: form.orderSide === CustomOrderSide.SELL ? SafeDecimal.max(price, form.curPrice) : price };
  });
}

/** Smallest size for an order that is large enough at every price. */
function leastOf(form: SplitForm, rungs: readonly Rung[], unit: number): SafeDecimal {
  const { symbolInfo: symbol, investSide, reduceOnly } = form;
  const least = rungs.map(({ price }) => {
    const [min] = TradeValidator.getLimitQtyRange(symbol, price, reduceOnly);
    return investSide === InvestSymbolSide.base ? min : min.mul(price);
  });
  return SafeDecimal.max(0, ...least).div(unit);
}

/** Value of a position, below 0 for a short one. */
const signedValue = (position: FuturesPosition | undefined): SafeDecimal =>
  SafeDecimal.mul(position?.positionValue, new SafeDecimal(position?.positionQuantity).lt(0) ? -1 : 1);

interface Held {
  /** Amount of the opposite position that the orders close first, without a sign. */
  closes: SafeDecimal;
  /** Value that counts toward the limit of the leverage tier; below 0 where the orders go against the position. */
  value: SafeDecimal;
}

function heldBy({ symbolInfo, orderSide, reduceOnly }: SplitForm, account: FuturesAccount): Held {
  const { positionMode, positionMap } = account;
  const positionSide = getPositionSide(positionMode, reduceOnly, orderSide);
  const all = positionMap.get(symbolInfo.symbol) ?? [];
  const { position, rPosition } = getReversePosition(all, positionSide, positionMode);
  const isHedge = isOpenCloseMode(positionMode);
  const value = signedValue(position);
  return {
    closes: getPositionReverseQty(orderSide, position, !reduceOnly && isHedge),
    value: isHedge
      ? value.abs().add(signedValue(rPosition).abs())
      : value.mul(orderSide === CustomOrderSide.BUY ? 1 : -1),
  };
}

/** Largest size of each order, as an amount or as its value. None until everything that it depends on is known. */
function mostOf(form: SplitForm, known: KnownOfOrder, rungs: readonly Rung[], held?: Held): SafeDecimal | undefined {
  const { symbolInfo: symbol, reduceOnly, investSide, curPrice } = form;
  const { account, info, feeRate, leverageConfig, markPrice } = known;
  const [lowest] = rungs;
  if (!account || !held || !lowest) return undefined;
  const isBase = investSide === InvestSymbolSide.base;
  /** Adds up one unit of each order, valued by `worthOf`. */
  const all = (worthOf: (rung: Rung) => DecimalInput) =>
    SafeDecimal.sum(rungs.map((rung) => new SafeDecimal(worthOf(rung)).div(isBase ? 1 : rung.price)));
  if (reduceOnly) return held.closes.div(all(() => 1));

  const tier = rowOfLeverage(leverageConfig, info?.leverage);
  if (!info || !feeRate || !tier || !markPrice || !curPrice) return undefined;
  // While positions are open, profits and margins change from one moment to the next.
  const safePart = account.positions.length > 0 ? SAFE_PART : 1;
  const margin = SafeDecimal.mul(account.balanceMap.get(symbol.quote)?.availableMargin, safePart);
  // Orders that fill at once pay their fee before the next one is taken.
  const marginOfOne = new SafeDecimal(1).div(info.leverage).add(feeRate.takerFeeRate);
  const power = SafeDecimal.max(margin.div(marginOfOne), 0).add(held.closes.mul(lowest.price));
  const room = SafeDecimal.max(SafeDecimal.mul(tier.notional_limit, safePart).sub(held.value), 0);
  const bySymbol = TradeValidator.getMaxLimitQty(symbol).mul(isBase ? 1 : lowest.price);
  return SafeDecimal.min(SafeDecimal.min(power, room).div(all(({ worst }) => worst)), bySymbol);
}

/**
 * Everything that the form of a split order shows, and the single orders that it makes. Each order has the typed size.
 */
export function splitParamsOf(form: SplitForm, known: KnownOfOrder): SplitParams {
  const { symbolInfo: symbol, investSide, reduceOnly, postOnly, curPrice = '' } = form;
  const { account, info, feeRate, leverageConfig, markPrice } = known;
  const isBase = investSide === InvestSymbolSide.base;
  const places = isBase ? symbol.amount : (symbol.precisionCost ?? 0);
  const rungs = rungsOf(form);
  const held = account && heldBy(form, account);
  /** Value, or amount, that one typed unit buys. */
  const unit = investSide === InvestSymbolSide.cost ? info?.leverage : 1;
  const most = unit && mostOf(form, known, rungs, held)?.div(unit);
  const canBuy = most ? formatterDecimalToStr(most, places) : '';
  const [perAmount, investPercent] = TextAndSliderSyncTool.gridInvestAndInvestPercent(form.amount, canBuy, places);

  const amount = SafeDecimal.mul(perAmount, unit ?? 0);
  const common = {
    symbol,
    orderType: postOnly ? CustomOrderType.POST : CustomOrderType.LIMIT,
    side: form.orderSide,
    investSide: isBase ? InvestSymbolSide.base : InvestSymbolSide.quote,
    amount: amount.toString(),
    curPrice,
    markPrice,
    available: account ? (account.balanceMap.get(symbol.quote)?.availableMargin ?? '0') : '',
    // `mostOf` has set the limit already, for all orders together.
    canBuy: '',
    reduceOnly,
    leverage: info?.leverage,
    leverageConfigRow: rowOfLeverage(leverageConfig, info?.leverage),
    positionMode: account?.positionMode,
    riskState: account?.riskState,
    feeRate,
  };
  const orders = rungs.map(({ price }): FuturesTradeParams => {
    const baseInvest = formatterDecimalToStr(isBase ? amount : amount.div(price), symbol.amount);
    return { ...common, baseInvest, price: price.toString() };
  });
  const volume = SafeDecimal.sum(orders.map(({ baseInvest, price }) => SafeDecimal.mul(baseInvest, price)));
  const after = reduceOnly ? undefined : held?.value.add(volume).abs();
  return {
    form,
    perAmount,
    investPercent,
    limitPrices: rungs.map(({ price }) => price.toFixed(symbol.precision)),
    minInvest: rungs.length > 0 && unit ? formatterDecimalToStr(leastOf(form, rungs, unit), places, ROUND_CEIL) : '',
    canBuy,
    esNotional: after?.toFixed(symbol.precision || 2, ROUND_CEIL) ?? '',
    volume: volume.toString(),
    orders,
  };
}
