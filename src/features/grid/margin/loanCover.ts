import { isSet } from '@/lib/bot-trading/isSet';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SpotOrder, SpotOrderFigures } from '@/lib/trade/orderModel/spotOrders';
import type { WireLoanTerms } from '@/lib/trade/wireAdvice';
import type { loanDebt } from '../loanDebt';
import { coinsOf, type MarginGrid } from '../pairGrid';

/**
 * Least distance of the liquidation price after a transfer, as a fraction: prices move while a transfer is on its way.
 */
const LEAST_DISTANCE = '0.01';

interface LoanFacts {
  debt: ReturnType<typeof loanDebt>;
  terms: Pick<WireLoanTerms, 'liquidation_bar'>;
  orders: readonly SpotOrder[];
}

/** Coins and orders that stand behind the loan of a running grid. */
export interface LoanCover {
  /** All coins of the bot, with its margin. */
  base: SafeDecimal;
  quote: SafeDecimal;
  /** Least worth of the coins, in the coin that is owed: below it the bot is liquidated. */
  line: SafeDecimal;
  owesBase: boolean;
  orders: readonly Pick<SpotOrderFigures, 'side' | 'price' | 'amount' | 'filled_amount'>[];
}

export function loanCover(bot: MarginGrid, { debt, terms, orders }: LoanFacts): LoanCover {
  const { baseAmount, quoteAmount } = coinsOf(bot);
  return {
    base: new SafeDecimal(baseAmount),
    quote: new SafeDecimal(quoteAmount),
    line: new SafeDecimal(debt.amount).mul(isSet(terms.liquidation_bar) ? terms.liquidation_bar : 1),
    owesBase: debt.coin === bot.base,
    orders: orders.map(({ exchangeCustomOrder }) => exchangeCustomOrder),
  };
}

/** The price at which the coins are worth no more than `line`, with all orders filled that lie on the way there. */
export function liquidationPriceOf({ owesBase, line, orders, ...coins }: LoanCover): SafeDecimal | undefined {
  let { base, quote } = coins;
  const onTheWay = orders
    .filter(({ side }) => side === (owesBase ? 'sell' : 'buy'))
    .sort((one, other) => (owesBase ? one.price - other.price : other.price - one.price));
  const price = () => (owesBase ? quote.div(line.sub(base)) : line.sub(quote).div(base));
  for (const order of onTheWay) {
    const isBefore = owesBase ? price().gt(0) && price().lte(order.price) : price().gte(order.price);
    if (isBefore) break;
    const amount = new SafeDecimal(order.amount).sub(order.filled_amount).mul(owesBase ? -1 : 1);
    base = base.add(amount);
    quote = quote.sub(amount.mul(order.price));
  }
  const last = price();
  return last.isFinite() && last.gt(0) ? last : undefined;
}

/** How much of the margin can be taken out at a price, in the coin that the margin is in. */
export function spareMargin(
  { base, quote, line, owesBase }: LoanCover,
  margin: DecimalInput,
  isBaseMargin: boolean,
  price: DecimalInput,
): SafeDecimal {
  const worst = new SafeDecimal(owesBase ? 1 : -1).mul(LEAST_DISTANCE).add(1).mul(price);
  const spare = base
    .mul(worst)
    .add(quote)
    .sub(owesBase ? line.mul(worst) : line);
  return SafeDecimal.max(0, SafeDecimal.min(margin, isBaseMargin ? spare.div(worst) : spare));
}
