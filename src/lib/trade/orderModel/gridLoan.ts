import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderType } from '../wireOrderTypes';

const { gridLoan, gridLeverage, gridLeverageShort } = ExchangeOrderType;

interface Start {
  orderType: ExchangeOrderType;
  leverage: number;
  /** Amount with which the grid started, loan included, in the coin of its profit. */
  funds: number;
  /** Price at the start of the grid. */
  price: number;
  countsBase: boolean;
  owesBase: boolean;
}

interface OwnPart {
  /** The owner's investment, in the coin of the grid's profit. */
  own: number;
  /**
   * Amount of the base coin to pay back, without interest: the same number of coins, whatever their price is by then.
   */
  owedBase: number;
  owedQuote: number;
}

/**
 * Amount that a grid trades with for each coin that its owner invested. The leverage of margin grids counts the loan
 * alone.
 */
function fundsPerOwn(orderType: ExchangeOrderType, leverage: number): number {
  if (orderType === gridLoan) return 1 + leverage;
  return orderType === gridLeverage || orderType === gridLeverageShort ? Math.max(1, leverage) : 1;
}

/**
 * Splits a grid's starting amount into the owner's investment and the loan. A grid without a loan has only the
 * investment.
 */
export function ownPart({ orderType, leverage, funds, price, countsBase, owesBase }: Start): OwnPart {
  const parts = fundsPerOwn(orderType, leverage);
  if (parts === 1) return { own: funds, owedBase: 0, owedQuote: 0 };
  const own = new SafeDecimal(funds).div(parts).toNumber();
  const loan = new SafeDecimal(funds).sub(own);
  const owed = (coins: SafeDecimal, isOwed: boolean) => (isOwed ? coins.toNumber() : 0);
  return {
    own,
    owedBase: owed(countsBase ? loan : loan.div(price), owesBase),
    owedQuote: owed(countsBase ? loan.mul(price) : loan, !owesBase),
  };
}
