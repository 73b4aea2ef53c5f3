import type { ExchangeOrder } from '../orderModel/ExchangeOrder';
import { toSymbol } from '../symbolNames';
import { ExchangeOrderType } from '../wireOrderTypes';

const { gridLeverage, gridLeverageShort, gridLoan, fsa, cm_fsa, SR, SC, martingale } = ExchangeOrderType;

/** Arbitrage bots, counted apart from other bots: the user stops them on another screen. */
export const ARBITRAGE: readonly ExchangeOrderType[] = [fsa, cm_fsa];

/** Types of bots that the US edition doesn't offer, whatever pair they trade. */
const NOT_OFFERED: readonly ExchangeOrderType[] = [gridLeverage, gridLeverageShort, gridLoan, ...ARBITRAGE];

/** Coins of a bot that trades several; nothing for other bots. */
function coinsOf(order: ExchangeOrder): readonly { base: string }[] | undefined {
  if (order.orderType === SR) return order.exchangeSROrder.coins;
  if (order.orderType === SC) return order.exchangeSCOrder.coins;
  if (order.orderType === martingale && order.exchangeMTGOrder.isMulti) return order.exchangeMTGOrder.coins;
  return undefined;
}

/**
 * Whether an order or bot must end before its owner's account can move to the US edition. `usPairs` are the pairs of
 * that edition.
 */
export function blocksMove(order: ExchangeOrder, usPairs: ReadonlySet<string>): boolean {
  if (NOT_OFFERED.includes(order.orderType)) return true;
  const coins = coinsOf(order);
  if (!coins) return !usPairs.has(order.symbol);
  // The quote coin in a portfolio needs no market.
  return coins.some(({ base }) => base !== order.quote && !usPairs.has(toSymbol(base, order.quote)));
}
