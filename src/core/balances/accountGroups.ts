import { useMemo } from 'react';
import { type BalanceCurrencyRow, type BalanceGroups, BalanceHelper } from '@/lib/balances/BalanceHelper';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useApiKey } from '../account/useAccount';
import { useBalanceByAPIKey } from './balanceHooks';

/** The smallest amount that a coin can have. */
const LEAST = '0.00000001';

const isAtLeast = ({ quantity }: BalanceCurrencyRow) => new SafeDecimal(quantity).gte(LEAST);
const isAbove = ({ quantity }: BalanceCurrencyRow) => new SafeDecimal(quantity).gt(LEAST);

const arbitrageGroups = ({ arbitrageStrategy, swap, cmSwap }: BalanceGroups) => [arbitrageStrategy, swap, cmSwap];

/** What the accounts beside the spot account hold. */
export const accountGroups = {
  arbitrage: (groups: BalanceGroups) => arbitrageGroups(groups).flatMap(({ balances }) => balances.filter(isAtLeast)),
  /** In US dollars, with what open contracts have gained. */
  arbitrageUSD: (groups: BalanceGroups) =>
    arbitrageGroups(groups)
      .reduce((sum, { totalUSD }) => sum.add(totalUSD), new SafeDecimal(0))
      .toString(),
  deposit: ({ deposit }: BalanceGroups) => deposit.balances.filter(isAbove),
  dual: ({ dual }: BalanceGroups) => dual.balances.filter(isAbove),
  /** One row a coin for everything that earns interest. */
  financialOther: (groups: BalanceGroups) => BalanceHelper.combineFinanceExceptArbitrage(groups).filter(isAbove),
};

/** Of the signed-in user, while the screen is in front; nothing until the balances are there. */
function useAccountGroup<T>(read: (groups: BalanceGroups) => T): T | undefined {
  const overview = useBalanceByAPIKey(useApiKey());
  return useMemo(() => overview && read(overview), [overview, read]);
}

export const useBalanceArbitrageList = () => useAccountGroup(accountGroups.arbitrage);
export const useBalanceDepositList = () => useAccountGroup(accountGroups.deposit);
export const useBalanceDualList = () => useAccountGroup(accountGroups.dual);
export const useBalanceFinancialOtherList = () => useAccountGroup(accountGroups.financialOther);
export const useArbitrageBalanceTotalUSD = () => useAccountGroup(accountGroups.arbitrageUSD);
