import { useMemo } from 'react';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import {
  annualise,
  type Figure,
  getBCApy,
  getBCArbitrageInterest,
  getBCBaseHolding,
  getBCBaseVolatile,
  getBCOrderProfit,
  getRoundArbitrageInterest,
  holdings,
  RECEIVED_TYPE,
  ratio,
  receivedType,
} from './autoFigures';
import { isBaseSide } from './dualFigures';
import type { WireAutoStrategy } from './wireAutoStrategy';

const { known } = SafeDecimal;

/** Interest of the current round: as an amount of the coin that it invests, as a fraction, and as a yearly rate. */
export function currentArbitrage({ current_invest: round }: WireAutoStrategy) {
  if (!round) return { value: undefined, rate: undefined, apr: undefined };
  const rate = known(isBaseSide(round) ? round.base_settle_ratio : round.currency_settle_ratio);
  const apr = annualise(rate, round.create_time, round.expire_time);
  return { value: getRoundArbitrageInterest(round), rate, apr };
}

export interface ReceivedCoin {
  coin: string;
  amount: Figure;
}

/** Both coins of a strategy, beginning with the one that the last round has brought. */
function receivedCoins(
  { base, currency, current_invest }: WireAutoStrategy,
  held: ReturnType<typeof holdings>,
): [settlementCoin: ReceivedCoin, restCoin: ReceivedCoin] {
  const [coin, money] = [
    { coin: base, amount: held.base },
    { coin: currency, amount: held.currency },
  ];
  return new SafeDecimal(current_invest?.base_settlement).isZero() ? [money, coin] : [coin, money];
}

export function calculatedData(strategy: WireAutoStrategy, price: DecimalInput) {
  const held = holdings(strategy, price);
  const received = receivedType(held);
  const investment = new SafeDecimal(strategy.origin_invest_amount);
  const totalProfit = getBCOrderProfit(strategy, price);
  const [settlementCoin, restCoin] = receivedCoins(strategy, held);
  return {
    totalReceived: { type: received, ...held },
    /** Investment in money. */
    investment,
    /** Investment in the base coin, for a strategy that has changed into that coin. */
    investAmountByBase: received === RECEIVED_TYPE.B ? ratio(investment, strategy.change_price) : undefined,
    totalProfit,
    totalProfitRatio: ratio(totalProfit, investment),
    totalProfitApy: getBCApy(strategy, price),
    arbitrageInterest: getBCArbitrageInterest(strategy),
    baseVolatile: getBCBaseVolatile(strategy, price),
    baseHolding: getBCBaseHolding(strategy, price),
    currentArbitrage: currentArbitrage(strategy),
    settlementCoin,
    restCoin,
  };
}

/**
 * All figures that a page shows about a strategy that invests round after round. Those that aren't known are absent.
 */
export const useCalculatedData = (strategy: WireAutoStrategy, price: DecimalInput) =>
  useMemo(() => calculatedData(strategy, price), [strategy, price]);
