import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { SymbolRecord } from '../../quotation/symbolRecord';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import type { CmFsaRequest } from '../../trade/wireArbitrage';
import { ExchangeID } from '../../trade/wireExchangeIds';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import { investState } from '../investState';
import { isSet } from '../isSet';
import { type AmountInput, TextAndSliderSyncTool } from '../TextAndSliderSyncTool';
import { type ArbitrageCoin, CM_FSAMinInvest } from './coinMargined';
import { type ArbitrageParams, formError } from './FSArbitragingProcessor';
import { gapFraction } from './gapLimit';

/** Input in the form of an Arbitrage Bot with margin in the coin itself, and the data that it is checked with. */
interface CM_FSArbitragingForm {
  baseCoin?: ArbitrageCoin;
  quoteCoin?: ArbitrageCoin;
  /**
   * Spot market of the two coins; `balance` is the user's balance in the quote coin. Each is absent until it is known.
   */
  symbol?: SymbolRecord;
  balance?: string;
  amount: AmountInput;
  /** Limit for the price gap as typed, in percent. */
  priceDiffPercent: string;
}

interface CM_FSArbitragingUserParams extends ArbitrageParams {
  baseCoin?: ArbitrageCoin;
  quoteCoin?: ArbitrageCoin;
}

/** Figures that follow from the form and the user's balance. */
export function CM_FSArbitragingAppProcessor(form: CM_FSArbitragingForm): CM_FSArbitragingUserParams {
  const { baseCoin, quoteCoin, symbol, balance, amount } = form;
  const precision = symbol?.precision ?? 2;
  const [invest, investPercent] = TextAndSliderSyncTool.gridInvestAndInvestPercent(amount, balance, precision);
  const minInvest = baseCoin ? String(CM_FSAMinInvest(baseCoin)) : '';
  const maxInvest = balance === undefined ? '' : NumberCommonUtils.formatterDecimalToStr(balance, precision);
  const state = investState(invest, minInvest, maxInvest);
  return {
    baseCoin,
    quoteCoin,
    invest,
    investPercent,
    investState: minInvest && quoteCoin ? state : { ...state, state: 'normal' },
    minInvest,
    maxInvest,
    balance,
    precision,
    priceDiffLimit: gapFraction(form.priceDiffPercent),
  };
}

/** Checks the form and answers the request for the new bot; throws the text of the first error. */
export function CM_FSAGetOrderRequest(params: CM_FSArbitragingUserParams, $st: TextLookup): CmFsaRequest {
  const { baseCoin, quoteCoin, invest, priceDiffLimit } = params;
  if (!isSet(invest)) throw $st('trade_input_param_please', { param: $st('trading_total_investment') });
  if (!baseCoin) throw $st('cm_fsa_choose_coin_please');
  if (!quoteCoin) throw $st('cm_fsa_choose_invest_coin_please');
  const error = formError(params, quoteCoin.displayName, $st);
  if (error) throw error;
  return {
    type: ExchangeOrderType.cm_fsa,
    base: baseCoin.spotCoin,
    quote: quoteCoin.spotCoin,
    swap_base: baseCoin.swapCoin,
    swap_quote: quoteCoin.swapCoin,
    swap_exchange: ExchangeID.ZORVIK_SWAP,
    investment: new SafeDecimal(invest).toString(),
    open_price_diff_limit: priceDiffLimit,
  };
}
