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

/** Input in the form of an Arbitrage Bot with margin in USDT, and the data that it is checked with. */
interface FSArbitragingForm {
  /** The two markets of the pair; none for a pair without arbitrage. */
  legs?: ArbitrageLegs;
  amount: AmountInput;
  /** Limit for the price gap as typed, in percent. */
  priceDiffPercent: string;
  leverage: number;
  /** Balance in the quote coin; absent until it is known. */
  balance?: string;
  /** Smallest investment; empty until it is known. */
  minInvest: string;
  /** Sum that the user may still invest in the coin; absent where there is no limit. */
  remain?: string;
}

/** Figures that the forms of both types of Arbitrage Bot show, and that their requests are made of. */
export interface ArbitrageParams {
  invest: string;
  /** Position of the slider, from 0 to 1; absent while it stays where the user has left it. */
  investPercent?: number;
  investState: InvestState;
  /** Smallest investment; `maxInvest` is the largest. Each is empty until it is known. */
  minInvest: string;
  maxInvest: string;
  balance?: string;
  precision: number;
  /** Limit for the price gap, as a fraction; empty while there is none. */
  priceDiffLimit: string;
}

interface FSArbitragingUserParams extends ArbitrageParams {
  legs?: ArbitrageLegs;
  leverage: number;
}

const NOTHING = new SafeDecimal(0);
const FEE_RATE = '0.0004';
/** Factor on the liquidation price: shown lower than calculated, so that users keep a distance from the real one. */
const CAUTION = '0.95';
/** Investment for which the liquidation price is shown while nothing is typed. */
const USUAL_INVEST = 1000;

interface Short {
  legs: ArbitrageLegs | undefined;
  invest: string;
  leverage: number;
  swapPrice: DecimalInput;
  levels: LeverageLevels | undefined;
}

/** Price at which the contract that a new bot sells would be closed by force; empty while it isn't known. */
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

/** Figures that follow from the form, the markets and the user's balance. */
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

/** Error text for an investment that is too small or too large. */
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

/** Error text for a form whose fields are filled in. */
export const formError = (params: ArbitrageParams, coin: string, $st: TextLookup): string | undefined =>
  investmentError(params, coin, $st) ?? newBotLimitError(params.priceDiffLimit, $st);

const USUAL_LIMIT = '-0.001';

/** Checks the form and answers the request for the new bot; throws the text of the first error. */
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
