import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { Contract } from '../../futures/Contract';
import { type ContractPlan, targetOf } from './ContractGrid';
import { layoutOf, ordersOf } from './contractLadder';
import { type Outlook, tradedAtMarket } from './outlook';

const NOTHING = new SafeDecimal(0);

/** Outlook of grids that have just opened with this money. `start` is their opening price, in price steps. */
export function outlookOf(
  contract: Contract,
  plans: readonly (ContractPlan & { readonly start: number })[],
  money: SafeDecimal,
): Outlook {
  const { tiers, market } = contract;
  const legs = plans.map((plan) => ({
    amount: NOTHING,
    cost: NOTHING,
    tiers,
    orders: ordersOf(layoutOf(plan, plan.start, plan.volume)),
  }));
  return plans.reduce<Outlook>(
    (outlook, plan, index) => tradedAtMarket(outlook, index, targetOf(plan, plan.start), market.tick.mul(plan.start)),
    { contract, money, legs },
  );
}
