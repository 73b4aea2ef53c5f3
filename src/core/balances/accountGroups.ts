import { useMemo } from 'react';
import { type BalanceCurrencyRow, type BalanceGroups, BalanceHelper } from '@/lib/balances/BalanceHelper';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useApiKey } from '../account/useAccount';
import { useBalanceByAPIKey } from './balanceHooks';

/** Smallest amount that a balance can have. */
const LEAST = '0.00000001';

const isAtLeast = ({ quantity }: BalanceCurrencyRow) => new SafeDecimal(quantity).gte(LEAST);
const isAbove = ({ quantity }: BalanceCurrencyRow) => new SafeDecimal(quantity).gt(LEAST);

const arbitrageGroups = ({ arbitrageStrategy, swap, cmSwap }: BalanceGroups) => [arbitrageStrategy, swap, cmSwap];

/** Balances of the accounts other than the spot account. */
export const accountGroups = {
  arbitrage: (groups: BalanceGroups) => arbitrageGroups(groups).flatMap(({ balances }) => balances.filter(isAtLeast)),
  /** Worth of the arbitrage accounts in US dollars, including the gains of open contracts. */
  arbitrageUSD: (groups: BalanceGroups) =>
    SafeDecimal.sum(arbitrageGroups(groups).map(({ totalUSD }) => totalUSD)).toString(),
  deposit: ({ deposit }: BalanceGroups) => deposit.balances.filter(isAbove),
  dual: ({ dual }: BalanceGroups) => dual.balances.filter(isAbove),
  /** Balances of all products that earn interest, one row for each coin. */
  financialOther: (groups: BalanceGroups) => BalanceHelper.combineFinanceExceptArbitrage(groups).filter(isAbove),
};

/** A group of the signed-in user's accounts, while the screen is in front; nothing until the balances are known. */
function useAccountGroup<T>(read: (groups: BalanceGroups) => T): T | undefined {
  const overview = useBalanceByAPIKey(useApiKey());
  return useMemo(() => overview && read(overview), [overview, read]);
}

export const useBalanceArbitrageList = () => useAccountGroup(accountGroups.arbitrage);
export const useBalanceDepositList = () => useAccountGroup(accountGroups.deposit);
export const useBalanceDualList = () => useAccountGroup(accountGroups.dual);
export const useBalanceFinancialOtherList = () => useAccountGroup(accountGroups.financialOther);
export const useArbitrageBalanceTotalUSD = () => useAccountGroup(accountGroups.arbitrageUSD);
