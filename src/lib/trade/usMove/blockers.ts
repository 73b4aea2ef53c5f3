import type { ExchangeOrder } from '../orderModel/ExchangeOrder';
import { toSymbol } from '../symbolNames';
import { ExchangeOrderType } from '../wireOrderTypes';

const { gridLeverage, gridLeverageShort, gridLoan, fsa, cm_fsa, SR, SC, martingale } = ExchangeOrderType;

/** Arbitrage bots are told apart from the others: people end them elsewhere. */
export const ARBITRAGE: readonly ExchangeOrderType[] = [fsa, cm_fsa];

/** The US edition doesn't offer these, whatever they trade. */
const NOT_OFFERED: readonly ExchangeOrderType[] = [gridLeverage, gridLeverageShort, gridLoan, ...ARBITRAGE];

/** The coins of a bot that trades several. */
function coinsOf(order: ExchangeOrder): readonly { base: string }[] | undefined {
  if (order.orderType === SR) return order.exchangeSROrder.coins;
  if (order.orderType === SC) return order.exchangeSCOrder.coins;
  if (order.orderType === martingale && order.exchangeMTGOrder.isMulti) return order.exchangeMTGOrder.coins;
  return undefined;
}

/** Whether an order or a bot has to end before its owner's account can move to the US edition, which has these pairs. */
export function blocksMove(order: ExchangeOrder, usPairs: ReadonlySet<string>): boolean {
  if (NOT_OFFERED.includes(order.orderType)) return true;
  const coins = coinsOf(order);
  if (!coins) return !usPairs.has(order.symbol);
  // What a portfolio has in its quote coin needs no market.
  return coins.some(({ base }) => base !== order.quote && !usPairs.has(toSymbol(base, order.quote)));
}
