import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeOrderType } from '../wireOrderTypes';

const { gridLoan, gridLeverage, gridLeverageShort } = ExchangeOrderType;

interface Start {
  orderType: ExchangeOrderType;
  leverage: number;
  /** All that it began with, in the coin that it counts its profit in. */
  funds: number;
  /** Of that time. */
  price: number;
  countsBase: boolean;
  owesBase: boolean;
}

interface OwnPart {
  /** What the owner put in, in the coin that the profit is counted in. */
  own: number;
  /** What it must give back, without interest: as many coins, whatever they cost by then. */
  owedBase: number;
  owedQuote: number;
}

/** What a grid works with for each coin that its owner put in. The leverage of margin grids counts the loan alone. */
function fundsPerOwn(orderType: ExchangeOrderType, leverage: number): number {
  if (orderType === gridLoan) return 1 + leverage;
  return orderType === gridLeverage || orderType === gridLeverageShort ? Math.max(1, leverage) : 1;
}

/** Tells what a grid has borrowed from what its owner put in; for grids without a loan that is all. */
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
