import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { FuturesTradeStops, NewSimpleFuture } from '@/lib/trade/wireFuturesTrade';
import { rowOfLeverage } from '../contract/leverageTables';
import {
  cloneError,
  TRADE_NO_AVAILABLE,
  TRADE_NO_CURRENT_PRICE,
  TRADE_NO_FEE_RATE,
  TRADE_NO_INVEST,
  TRADE_NO_LEVERAGE_ROW,
  TRADE_QUOTE_HIGH_THAN_MAX,
  TRADE_QUOTE_LOW_THAN_MIN,
} from '../futuresErrors';
import { LiquidationCalculator, marginTiers } from '../LiquidationCalculator';
import type { CustomOrderSide } from '../wireFutures';
import type { WireRiskTable } from '../wireFuturesRecords';
import { stopsText } from './SimpleFuturesAPI';
import { errorOfStops, rangesOfNew } from './simpleStops';

const { ROUND_CEIL, ROUND_FLOOR } = SafeDecimal;

/** Input of the user in the form for a simple future. */
export interface SimpleFuturesForm {
  symbolInfo: SymbolRecord;
  /** Margin, in the quote coin. */
  invest: string;
  leverage: number;
  tpslParams?: FuturesTradeStops;
  /** Way in which the order copies another one, as in `OrderFollowType`; `copyFrom` tells which one. */
  copyType?: string;
  copyFrom?: string;
}

/** Everything that a simple future depends on, as far as it is known. */
export interface KnownOfSimple {
  /** Id of the user's trading key. */
  keyId?: string;
  /** Balance that can be invested. While it isn't known, only the exchange can tell whether it is enough. */
  quoteBalance?: string;
  latestPrice?: DecimalInput;
  leverageConfig?: WireRiskTable;
  takerFeeRate?: string;
}

export interface TradeLimit {
  min?: string;
  max?: string;
}

/** Smallest and largest margin that can be invested. Without a price neither is known. */
export function marginRange(
  { symbolInfo, leverage }: Pick<SimpleFuturesForm, 'symbolInfo' | 'leverage'>,
  { quoteBalance, latestPrice, leverageConfig }: KnownOfSimple,
): TradeLimit {
  const price = new SafeDecimal(latestPrice);
  if (!price.gt(0) || !(leverage > 0)) return {};
  const { limit, precisionCost } = symbolInfo;
  const dumping = limit?.dumping;
  const perMargin = (value: DecimalInput) => new SafeDecimal(value).div(leverage);
  const balance = new SafeDecimal(quoteBalance);
  const most = [
    ...(dumping?.max ? [perMargin(price.mul(dumping.max))] : []),
    ...(dumping?.max && limit?.spending.max ? [perMargin(limit.spending.max)] : []),
    ...[rowOfLeverage(leverageConfig, leverage)].flatMap((row) => (row ? [perMargin(row.notional_limit)] : [])),
    ...(balance.isZero() ? [] : [balance]),
  ];
  // Smallest margin for a position of which a part can still be closed.
  const least = dumping?.min
    ? SafeDecimal.max(perMargin(price.mul(dumping.min).mul(2)), perMargin(limit?.spending.min ?? 0))
    : undefined;
  const written = (value: SafeDecimal, rounding: 2 | 3) =>
    NumberCommonUtils.formatterDecimalToStr(value, precisionCost, rounding);
  return {
    min: least && written(least, ROUND_CEIL),
    max: most.length ? written(SafeDecimal.min(...most), ROUND_FLOOR) : undefined,
  };
}

/** Price at which the exchange will take over a position that fills at `avgPrice`; none where no price does that. */
export function liquidationOf(
  { symbolInfo, invest, leverage }: SimpleFuturesForm,
  side: CustomOrderSide,
  avgPrice: DecimalInput,
  { leverageConfig, takerFeeRate }: KnownOfSimple,
): string | undefined {
  if (!leverageConfig || !takerFeeRate || !new SafeDecimal(avgPrice).gt(0)) return undefined;
  const value = SafeDecimal.mul(invest, leverage);
  const size = value.div(avgPrice);
  const isLong = side === 'buy';
  const price = LiquidationCalculator.calcuLiquidationPrice({
    positions: [{ quantity: isLong ? size : new SafeDecimal(0).sub(size), avgPrice }],
    margin: new SafeDecimal(invest).sub(value.mul(takerFeeRate)),
    tiers: marginTiers(leverageConfig.rows),
  });
  return price?.toDecimalPlaces(symbolInfo.precision, isLong ? ROUND_CEIL : ROUND_FLOOR).toString();
}

/**
 * Checks the form and answers the request that opens the position. Throws the first error, with a text for the user.
 */
export function requestOfSimple(form: SimpleFuturesForm, known: KnownOfSimple, side: CustomOrderSide): NewSimpleFuture {
  const { symbolInfo, leverage, tpslParams, copyType, copyFrom } = form;
  const { keyId, quoteBalance, latestPrice, leverageConfig, takerFeeRate } = known;
  if (!keyId) throw new Error('Login status error');
  const invest = new SafeDecimal(form.invest);
  if (!invest.gt(0)) throw TRADE_NO_INVEST;
  if (quoteBalance !== undefined && invest.gt(quoteBalance)) throw TRADE_NO_AVAILABLE;
  if (!new SafeDecimal(latestPrice).gt(0)) throw TRADE_NO_CURRENT_PRICE;
  if (!rowOfLeverage(leverageConfig, leverage)) throw TRADE_NO_LEVERAGE_ROW;
  const { min, max } = marginRange(form, known);
  if (min && invest.lt(min)) throw cloneError(TRADE_QUOTE_LOW_THAN_MIN, { min });
  if (max && invest.gt(max)) throw TRADE_QUOTE_HIGH_THAN_MAX;
  const tp_sl = stopsText(tpslParams);
  if (tp_sl) {
    if (!takerFeeRate) throw TRADE_NO_FEE_RATE;
    const error = errorOfStops(tpslParams, rangesOfNew({ leverage, takerFeeRate }));
    if (error) throw error;
  }
  return {
    key_id: keyId,
    quote: symbolInfo.quote,
    copy_type: copyType,
    copy_from: copyFrom,
    qv_order_data: {
      quote_invest: invest.toString(),
      portfolio: [{ base: symbolInfo.base, leverage, side, mode: 'market', tp_sl }],
    },
  };
}
