import { getTradeDependencyInstance } from '../../common/dependency';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import type { PairName, SymbolRecord } from '../../quotation/symbolRecord';
import { useTicker } from '../../quotation/tickerHooks';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import { GridFuturesInvestmentFrom } from '../../trade/wireBotSettings';
import { useFeeRate } from '../grid/serviceHooks';
import { isSet } from '../isSet';
import { costDecimals } from './conversion';

type FuturesGridOrder = OrderOf<'gridV4Futures'>;
const U = 'USDT';

/**
 * Figures of a running grid as if it were stopped now: in USDT where that is asked for, else in the grid's quote coin.
 */
export interface CloseFigures {
  /** Money that the user gets. */
  settlement: SafeDecimal;
  asset: SafeDecimal;
  investment: SafeDecimal;
  totalProfit: SafeDecimal;
  extraMargin: SafeDecimal;
  /** Fee of closing the position, and of selling the quote coin. */
  closeFee: SafeDecimal;
  bonusFee: SafeDecimal;
  /** Money that goes to the user who runs the copied bot. */
  shareValue: SafeDecimal;
  /** Part of a bonus that goes back to the exchange. */
  backToSystem: SafeDecimal;
}

export interface CloseTerms {
  price: DecimalInput;
  /** Fee of closing the position, as a fraction. */
  feeRate: DecimalInput;
  /** Price of the quote coin in USDT and the fee of selling it, where the quote coin becomes USDT. */
  conversion?: { price: DecimalInput; feeRate: DecimalInput };
}

const ZERO = new SafeDecimal(0);

export function closeFigures(order: FuturesGridOrder, { price, feeRate, conversion }: CloseTerms): CloseFigures {
  const { quote, exchangeGridV4FuturesOrder: grid } = order;
  const rate = conversion?.price ?? 1;
  const hasBonus = grid.investment_from === GridFuturesInvestmentFrom.FUTURE_GRID_BONUS;
  const asset = new SafeDecimal(price)
    .sub(grid.position_open_price)
    .mul(grid.position)
    .add(grid.margin_balance)
    .mul(rate);
  // An investment that was paid in dollars hasn't moved with the price of the quote coin.
  const isPaidInDollars = conversion && !!grid.invest_coin && grid.invest_coin !== quote;
  const investment = isPaidInDollars
    ? new SafeDecimal(grid.usdt_investment)
    : SafeDecimal.mul(grid.quote_investment, rate);
  const extraMargin = SafeDecimal.mul(grid.extra_margin, rate);
  const totalProfit = asset.sub(investment).sub(extraMargin);

  const positionFee = SafeDecimal.abs(grid.position).mul(price).mul(feeRate).mul(rate);
  const left = SafeDecimal.max(0, asset.sub(positionFee));
  const conversionFee = conversion ? left.mul(conversion.feeRate) : ZERO;
  const closeFee = positionFee.add(conversionFee);
  const gain = totalProfit.sub(closeFee);
  const withdrawn = hasBonus ? ZERO : SafeDecimal.mul(grid.profitWithdrawn, rate);

  const bonusFee = hasBonus ? SafeDecimal.max(0, gain.mul(grid.bonus_fee_ratio)) : ZERO;
  const shareValue = SafeDecimal.min(left, SafeDecimal.max(0, gain.add(withdrawn).mul(grid.share_ratio)));
  const unshared = left.sub(conversionFee).sub(shareValue);
  const backToSystem = hasBonus ? SafeDecimal.max(0, SafeDecimal.min(unshared.sub(extraMargin), investment)) : ZERO;
  const settlement = SafeDecimal.max(0, unshared.sub(bonusFee).sub(backToSystem));
  return {
    settlement,
    asset,
    investment,
    totalProfit,
    extraMargin,
    closeFee,
    bonusFee,
    shareValue,
    backToSystem,
  };
}

export interface ClosedGrid {
  order: FuturesGridOrder;
  tradeAPI: TradeAPI;
  /** Whether all figures are in USDT, also for a grid that counts in another coin. */
  displayToU?: boolean;
}

const symbolOf = (base: string, quote: string): SymbolRecord | undefined =>
  getTradeDependencyInstance().getSymbolInfo(`${base}/${quote}`);

/**
 * Current price of a pair. Prices that the app only remembers, even from its last run, don't count: a sum promised by
 * such a price isn't what the user gets.
 */
function useCurrentPrice(pair: PairName, isActive = true): number | undefined {
  const isCurrent = useTicker({ ...pair, isActive, onlyOnce: true }) !== undefined;
  const ticker = useTicker({ ...pair, isActive });
  return isCurrent ? ticker?.latest : undefined;
}

/**
 * Figures of the sheet before a grid is stopped. There are none until all prices and fees that they depend on are
 * known.
 */
export function useGFCloseOrderInfo({ order, tradeAPI, displayToU = true }: ClosedGrid) {
  const { base, quote, exchangeGridV4FuturesOrder: grid } = order;
  const isNeedChangeToUSDT = displayToU && quote !== U;
  const baseQuoteSymbol = symbolOf(base, quote);
  const quoteToUSymbol = symbolOf(quote, U);
  const price = useCurrentPrice({ base, quote });
  const quotePrice = useCurrentPrice({ base: quote, quote: U }, isNeedChangeToUSDT);
  const { fee: feeRate } = useFeeRate(order, tradeAPI, 'taker');
  const dollars = isNeedChangeToUSDT ? { base: quote, quote: U } : undefined;
  const { fee: conversionFeeRate } = useFeeRate(dollars, tradeAPI, 'taker');
  const conversion = isNeedChangeToUSDT ? { price: quotePrice, feeRate: conversionFeeRate } : undefined;
  const isKnown = isSet(price) && feeRate !== '' && (!conversion || (isSet(quotePrice) && conversionFeeRate !== ''));
  return {
    figures: isKnown ? closeFigures(order, { price, feeRate, conversion }) : undefined,
    investPrecision: costDecimals(isNeedChangeToUSDT ? quoteToUSymbol : baseQuoteSymbol),
    shareRatio: grid.share_ratio,
    bonusFeeRatio: grid.bonus_fee_ratio,
    baseQuoteSymbol,
    quoteToUSymbol,
    isNeedChangeToUSDT,
  };
}
