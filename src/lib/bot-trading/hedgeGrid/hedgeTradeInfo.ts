import { type Observable, throwError } from 'rxjs';
import { SafeDecimal } from '../../common/SafeDecimal';
import { futuresGridCalls, type HedgeHalf } from '../../trade/api/futuresGridCalls';
import type { WireHedgeTradeInfo } from '../../trade/wireFuturesGrid';
import { isLeverage } from '../futuresGrid/marginChecks';
import { isGridCount } from '../futuresGrid/tradeInfo';
import { sentNumber } from '../grid/createRequest';
import { isSet } from '../isSet';
import { badParams, noOpenPrice, useServerCheck } from '../useServerCheck';
import { type HedgeOrderData, type HedgeSideForm, sidesOf } from './hedgeForm';

type AskedSide = Omit<HedgeHalf, 'open_price'> & { condition?: string };

/** Question to the exchange about a hedge grid, without the current price. */
export interface HedgeAsked {
  extra_margin_amount: string;
  qv_order_id?: string;
  long?: AskedSide;
  short?: AskedSide;
}

const askedSide = (side: HedgeSideForm | undefined): AskedSide | undefined =>
  side && {
    base: side.base,
    quote: side.quote,
    grid_type: side.grid_type,
    row: Number(side.row),
    top: sentNumber(side.top),
    bottom: sentNumber(side.bottom),
    quote_investment: sentNumber(side.quote_investment) || '0',
    leverage: sentNumber(side.leverage),
    condition: side.condition && sentNumber(side.condition),
  };

const isComplete = ({ top, bottom, row, leverage }: HedgeSideForm): boolean =>
  new SafeDecimal(bottom).gt(0) &&
  new SafeDecimal(bottom).lt(top) &&
  isGridCount(new SafeDecimal(row).toNumber()) &&
  isLeverage(leverage);

/** Question about the grids of the forms; undefined until each grid has its prices. */
function askedOf(data: HedgeOrderData): HedgeAsked | undefined {
  const sides = sidesOf(data);
  if (sides.length === 0 || !sides.every(isComplete)) return undefined;
  return {
    extra_margin_amount: sentNumber(data.extra_margin_amount) || '0',
    qv_order_id: data.qv_order_id,
    long: askedSide(data.long),
    short: askedSide(data.short),
  };
}

/** Asks the exchange about a hedge grid. Each of its grids starts at its trigger price, if it has one. */
function ask({ long, short, ...asked }: HedgeAsked, price: string): Observable<WireHedgeTradeInfo> {
  const half = (side: AskedSide | undefined): HedgeHalf | undefined => {
    if (!side) return undefined;
    const { condition, ...rest } = side;
    return { ...rest, open_price: condition || price };
  };
  return futuresGridCalls.hedgeGridParamsCheckAPI({
    ...asked,
    extra_margin: false,
    long: half(long),
    short: half(short),
  });
}

const withoutMoney = (side: AskedSide | undefined) => side && { ...side, quote_investment: '0' };

/** Asks the exchange at once what a hedge grid would take. */
export function queryHedgeTradeInfo(data: HedgeOrderData, price: string): Observable<WireHedgeTradeInfo> {
  const asked = askedOf(data);
  if (!isSet(price)) return throwError(noOpenPrice);
  return asked ? ask(asked, price) : throwError(badParams);
}

export interface HedgeTradeInfoOptions {
  orderData: HedgeOrderData;
  /** Latest price; empty until it is known. */
  currentPrice: string;
  /** Whether a moving price leads to new questions. */
  isFocused?: boolean;
}

/** Follows what a hedge grid would take while the user fills in its forms. */
export function useTradeInfo({ orderData, currentPrice, isFocused = true }: HedgeTradeInfoOptions) {
  const { checkInfo, loading, failure } = useServerCheck<HedgeAsked, WireHedgeTradeInfo>({
    params: askedOf(orderData),
    price: currentPrice,
    ask,
    withoutAmount: (asked) => ({ ...asked, long: withoutMoney(asked.long), short: withoutMoney(asked.short) }),
    refreshes: () => isFocused,
    clearsOnFailure: true,
    clearsOnRefresh: true,
  });
  return { tradeInfo: checkInfo, loading, failure };
}
