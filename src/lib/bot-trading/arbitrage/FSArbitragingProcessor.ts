import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '../../common/SafeDecimal';
import { LiquidationCalculator } from '../../futures/LiquidationCalculator';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import type { FsaRequest } from '../../trade/wireArbitrage';
import { ExchangeID } from '../../trade/wireExchangeIds';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { balanceError } from '../balanceError';
import { type InvestState, investState } from '../investState';
import { isSet } from '../isSet';
import { type AmountInput, TextAndSliderSyncTool } from '../TextAndSliderSyncTool';
import { gapFraction, newBotLimitError } from './gapLimit';
import type { ArbitrageLegs } from './legs';
import { type LeverageLevels, levelsOf } from './leverageLevels';

/** What the form of a bot margined in USDT has. */
interface FSArbitragingForm {
  /** Nothing for a pair without arbitrage. */
  legs?: ArbitrageLegs;
  amount: AmountInput;
  /** As typed, in percent. */
  priceDiffPercent: string;
  leverage: number;
  /** Of the quote coin; absent until it is known. */
  balance?: string;
  /** Empty until it is known. */
  minInvest: string;
  /** What the user may still invest in the coin. Absent where there is no bound. */
  remain?: string;
}

/** What the form of either kind of bot shows, and what its request is made of. */
export interface ArbitrageParams {
  invest: string;
  /** Absent while the slider stays where the user has left it. */
  investPercent?: number;
  investState: InvestState;
  /** Empty while it can't be told, as is the next. */
  minInvest: string;
  maxInvest: string;
  balance?: string;
  precision: number;
  /** A fraction; empty while there is none. */
  priceDiffLimit: string;
}

interface FSArbitragingUserParams extends ArbitrageParams {
  legs?: ArbitrageLegs;
  leverage: number;
}

const NOTHING = new SafeDecimal(0);
const FEE_RATE = '0.0004';
/** Shown lower than reckoned, so that nobody relies on the last step. */
const CAUTION = '0.95';
/** What the liquidation price is told for while nothing is typed. */
const USUAL_INVEST = 1000;

interface Short {
  legs: ArbitrageLegs | undefined;
  invest: string;
  leverage: number;
  swapPrice: DecimalInput;
  levels: LeverageLevels | undefined;
}

/** Where the contract that a new bot sells would be closed by force; empty while it can't be told. */
export function estimateLiquidationPrice({ legs, invest, leverage, swapPrice, levels }: Short): string {
  const tiers = legs && levels && levelsOf(legs.swapSymbol, levels);
  if (!tiers || !isSet(swapPrice)) return '';
  const value = new SafeDecimal(isSet(invest) ? invest : USUAL_INVEST).mul(leverage).div(leverage + 1);
  const price = LiquidationCalculator.calcuLiquidationPrice({
    positions: [{ quantity: NOTHING.sub(value).div(swapPrice), avgPrice: swapPrice }],
    margin: value.div(leverage).sub(value.mul(FEE_RATE)),
    tiers,
  });
  return price ? NumberCommonUtils.formatterDecimalToStr(price.mul(CAUTION), legs.swapSymbol.precision) : '';
}

function mostInvest({ balance, remain }: FSArbitragingForm, precision: number): string {
  if (balance === undefined) return '';
  const most = SafeDecimal.known(remain) ? SafeDecimal.min(balance, remain) : balance;
  return NumberCommonUtils.formatterDecimalToStr(most, precision);
}

/** What follows from the fields of the form, the markets and the user's balance. */
export function FSArbitragingProcessor(form: FSArbitragingForm): FSArbitragingUserParams {
  const { legs, amount, balance, minInvest, leverage } = form;
  const precision = legs ? Math.min(legs.spotSymbol.precision, legs.swapSymbol.precision) : 2;
  const [invest, investPercent] = TextAndSliderSyncTool.gridInvestAndInvestPercent(amount, balance, precision);
  const maxInvest = mostInvest(form, precision);
  return {
    legs,
    invest,
    investPercent,
    investState: investState(invest, minInvest, maxInvest),
    minInvest,
    maxInvest,
    balance,
    precision,
    leverage,
    priceDiffLimit: gapFraction(form.priceDiffPercent),
  };
}

/** What is wrong with an investment that is too small or too large. */
export function investmentError(
  { invest, balance, investState }: ArbitrageParams,
  coin: string,
  $st: TextLookup,
): string | undefined {
  const { state, min, max } = investState;
  if (state === 'small') return $st('trade_error_low_amount', { amount: `${min} ${coin}` });
  if (state !== 'large') return undefined;
  return new SafeDecimal(invest).gt(balance)
    ? balanceError(balance, min, $st)
    : $st('trade_error_high_cost', { cost: `${max} ${coin}` });
}

/** What is wrong with a form that is filled in. */
export const formError = (params: ArbitrageParams, coin: string, $st: TextLookup): string | undefined =>
  investmentError(params, coin, $st) ?? newBotLimitError(params.priceDiffLimit, $st);

const USUAL_LIMIT = '-0.001';

/** The bot as it is sent; else throws what is wrong with the form. */
export function getCreateOrderRequest(params: FSArbitragingUserParams, $st: TextLookup): FsaRequest {
  const { legs, invest, leverage, priceDiffLimit } = params;
  if (!isSet(invest)) throw $st('trade_params_not_fill_enough');
  if (!legs) throw $st('trade_choose_symbol_support_fsa');
  const { spotSymbol, swapSymbol } = legs;
  const error = formError(params, swapSymbol.quote, $st);
  if (error) throw error;
  return {
    type: ExchangeOrderType.fsa,
    spotBase: spotSymbol.base,
    spotQuote: spotSymbol.quote,
    spotExchange: ExchangeID.VURUDUZ2,
    swapBase: swapSymbol.base,
    swapQuote: swapSymbol.quote,
    swapExchange: ExchangeID.ZORVIK_SWAP,
    investment: new SafeDecimal(invest).toString(),
    leverage,
    direction: 'long',
    price_diff_limit: priceDiffLimit || USUAL_LIMIT,
    price_ratio: '1',
  };
}
