import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { ExchangeOrderType } from '../../trade/wireOrderTypes';
import type { InvestState } from '../investState';
import { isSet } from '../isSet';
import { type AmountInput, TextAndSliderSyncTool } from '../TextAndSliderSyncTool';

/** Coin that pays for every bot that follows a signal. */
export const SC_QUOTE = 'USDT';

const LEAST = '50';

/** Coin of a futures pair: "BTC" for "BTC.PERP". */
export const transferFutureBase = <T extends string | undefined>(base: T): T => (base?.split('.')[0] ?? base) as T;

/** Rules by which each coin is traded. Ratios are fractions. */
interface SignalRules {
  signal_type: string;
  signal_param: string;
  leverage?: string;
  profit_stop_ratio?: string;
  loss_stop_ratio?: string;
}

export interface SmartCopyForm extends SignalRules {
  orderType: ExchangeOrderType;
  amount: AmountInput;
  /** Balance that can be spent; absent until it is known. */
  balance?: string;
  /** Coins of the bot, each with its part of the investment. */
  coins: readonly { base: string; percent: string }[];
  /** Decimals of an investment. */
  precision: number;
  investMin?: string;
  investMax?: string;
  compound?: boolean;
  profit_stop_maker?: boolean;
}

/**
 * Result of the check of an investment. "notEnough", for more than the user's balance, goes before "large", for more
 * than the bot takes.
 */
export type SmartCopyInvestState = Omit<InvestState, 'state'> & { state: InvestState['state'] | 'notEnough' };

function stateOf(invest: string, balance: string, min: string, max: string): SmartCopyInvestState {
  const amount = new SafeDecimal(invest);
  const state = () => {
    if (!isSet(invest)) return 'normal';
    // An empty balance isn't known yet; one of 0 pays for nothing.
    if (balance && amount.gt(balance)) return 'notEnough';
    if (isSet(max) && amount.gt(max)) return 'large';
    return amount.lt(min) ? 'small' : 'normal';
  };
  return { state: state(), min, max };
}

/** Figures that the form shows beside its fields, and that its request is made of. */
export function SmartCopyProcessor(form: SmartCopyForm) {
  const { amount, balance, coins, precision, orderType, investMin, investMax } = form;
  const { signal_type, signal_param, leverage, profit_stop_ratio, loss_stop_ratio } = form;
  const rules: SignalRules = { signal_type, signal_param, leverage, profit_stop_ratio, loss_stop_ratio };
  const availableBalance = balance ? NumberCommonUtils.formatterDecimalToStr(balance, precision) : '';
  const [invest, investPercent] = TextAndSliderSyncTool.gridInvestAndInvestPercent(amount, availableBalance, precision);
  const minInvest = investMin || LEAST;
  const maxInvest = investMax || availableBalance;
  return {
    orderType,
    invest,
    /** Position of the slider, from 0 to 1; absent while it stays where the user has left it. */
    investPercent,
    /** Balance; empty until it is known. */
    availableBalance,
    minInvest,
    maxInvest,
    investState: stateOf(invest, availableBalance, minInvest, maxInvest),
    profit_stop_maker: !!form.profit_stop_maker,
    compound: !!form.compound,
    portfolio: coins.map(({ base, percent }) => ({ base, percent, ...rules })),
  };
}

export type SmartCopyUserParams = ReturnType<typeof SmartCopyProcessor>;

/** Request for the input of the form. To be sent only after a look at `investState`. */
export const SmartCopyRequestProcessor = (params: SmartCopyUserParams) => ({
  type: params.orderType,
  quote: SC_QUOTE,
  base: '-',
  quote_total_investment: params.invest,
  portfolio: params.portfolio,
  profit_stop_maker: params.profit_stop_maker,
  compound: params.compound,
});
