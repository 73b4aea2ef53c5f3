import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { ExchangeOrderType } from '../../trade/wireOrderTypes';
import type { InvestState } from '../investState';
import { isSet } from '../isSet';
import { type AmountInput, TextAndSliderSyncTool } from '../TextAndSliderSyncTool';

/** What every bot that follows a signal is paid for with. */
export const SC_QUOTE = 'USDT';

const LEAST = '50';

/** The coin of a futures pair: "BTC" of "BTC.PERP". */
export const transferFutureBase = <T extends string | undefined>(base: T): T => (base?.split('.')[0] ?? base) as T;

/** What each coin is traded by. Ratios are fractions. */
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
  /** What can be spent; absent until it is known. */
  balance?: string;
  /** With each coin's share of the investment. */
  coins: readonly { base: string; percent: string }[];
  /** Decimals of an investment. */
  precision: number;
  investMin?: string;
  investMax?: string;
  compound?: boolean;
  profit_stop_maker?: boolean;
}

/** More than the user has comes before more than the bot takes. */
export type SmartCopyInvestState = Omit<InvestState, 'state'> & { state: InvestState['state'] | 'notEnough' };

function stateOf(invest: string, balance: string, min: string, max: string): SmartCopyInvestState {
  const amount = new SafeDecimal(invest);
  const above = (most: string) => isSet(most) && amount.gt(most);
  const state = () => {
    if (!isSet(invest)) return 'normal';
    if (above(balance)) return 'notEnough';
    if (above(max)) return 'large';
    return amount.lt(min) ? 'small' : 'normal';
  };
  return { state: state(), min, max };
}

/** What the form shows beside its fields, and what its request is made of. */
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
    /** Absent while the slider stays where the user has left it. */
    investPercent,
    /** Empty until it is known. */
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

/** The request for what the form holds. Whoever sends it looks at `investState` first. */
export const SmartCopyRequestProcessor = (params: SmartCopyUserParams) => ({
  type: params.orderType,
  quote: SC_QUOTE,
  base: '-',
  quote_total_investment: params.invest,
  portfolio: params.portfolio,
  profit_stop_maker: params.profit_stop_maker,
  compound: params.compound,
});
