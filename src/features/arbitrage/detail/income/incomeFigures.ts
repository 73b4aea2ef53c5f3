import type { Translate } from '@/core/i18n/translate';
import { amountText, percentText } from '@/lib/common/figures';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import { FUNDING_PERIODS_A_YEAR } from '@/lib/trade/orderModel/arbitrage';
import { FSAIncomeType } from '@/lib/trade/wireArbitrage';
import { ProfitDisplayType } from '../profitDisplay';
import { BuiltIncomeType, type Income, isFunding } from './fundingPeriods';

/** Coins that count as one US dollar each. */
const USD_COINS = ['USDT', 'USDC', 'BUSD'];

const TRANSFERS: readonly string[] = [
  FSAIncomeType.transferInMargin,
  FSAIncomeType.transferOutMargin,
  FSAIncomeType.transferOutProfit,
  FSAIncomeType.reduceLeverageReducePosition,
  FSAIncomeType.reduceLeverageChargeMargin,
  FSAIncomeType.addPosition,
  FSAIncomeType.reducePosition,
  FSAIncomeType.deductStrategyFee,
  FSAIncomeType.deductInsuranceFee,
  FSAIncomeType.openPosition,
  FSAIncomeType.closePosition,
];
/** Whether a payment only moves money. It then has no share in the profit. */
const isFSATransferIncomeType = (type: string): boolean => TRANSFERS.includes(type);

const INTO: readonly string[] = [FSAIncomeType.openPosition, FSAIncomeType.addPosition];
const OUT_OF: readonly string[] = [FSAIncomeType.closePosition, FSAIncomeType.reducePosition];

/** Data that the figures of a payment depend on, besides its own record. */
export interface IncomeTerms {
  investment: DecimalInput;
  display: ProfitDisplayType;
  /** Price of the coin; absent until it is known. */
  price: DecimalInput;
  base: string;
  quote: string;
}

export interface IncomeFigures {
  profit: string;
  /** The amount in the coin that it was paid in. */
  subProfit: string;
  annualized?: string;
}

function quoteValueOf({ coin, amount }: Income, price: DecimalInput): SafeDecimal | undefined {
  const known = SafeDecimal.known(amount);
  if (USD_COINS.includes(coin)) return known;
  const rate = SafeDecimal.known(price);
  return rate && known?.mul(rate);
}

/** Text for a payment as a part of the investment, or annualized if the user has chosen that for funding fees. */
function shareText(record: Income, value: SafeDecimal | undefined, terms: IncomeTerms, $st: Translate): string {
  const { income_type: type, amount } = record;
  if (type === BuiltIncomeType.blank && new SafeDecimal(amount).isZero()) {
    return $st('future_spot_income_funding_blank');
  }
  const investment = new SafeDecimal(terms.investment);
  const percent = investment.gt(0) ? value?.div(investment).mul(100) : undefined;
  if (isFunding(type) && terms.display === ProfitDisplayType.enumAnnualized) {
    return $st('future_spot_income_annualized', { percent: percentText(percent?.mul(FUNDING_PERIODS_A_YEAR)) });
  }
  return percentText(percent, { places: 4 });
}

/** Texts for the amount of a payment that a bot got or made. */
export function calculateFSAIncomeProfitDisplay(record: Income, terms: IncomeTerms, $st: Translate): IncomeFigures {
  const { income_type: type, coin } = record;
  const amount = SafeDecimal.known(record.amount);
  const value = quoteValueOf(record, terms.price);
  const annualized = isFSATransferIncomeType(type) ? undefined : shareText(record, value, terms, $st);
  if (isFunding(type)) {
    const inCoin = coin === terms.base ? `= ${amountText(amount, coin, { exact: true })}` : '';
    return { profit: amountText(value, terms.quote, { sign: true }), subProfit: inCoin, annualized };
  }
  const moved = amountText(amount?.abs(), coin, { exact: true });
  if (INTO.includes(type)) return { profit: `${$st('fsa_income_in')} ${moved}`, subProfit: '', annualized };
  if (OUT_OF.includes(type)) return { profit: `${$st('fsa_income_out')} ${moved}`, subProfit: '', annualized };
  return { profit: amountText(amount, coin, { exact: true, sign: true }), subProfit: '', annualized };
}
