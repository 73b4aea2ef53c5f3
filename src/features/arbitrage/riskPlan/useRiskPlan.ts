import { useMemo } from 'react';
import { useAppSelector } from '@/core/store/AppState';
import { type FSARiskPlan, readRiskPlan } from '@/lib/trade/api/arbitrage';

/**
 * Whether the user has joined the risk plan, and the investment from which on they join automatically; nothing until it
 * is known.
 */
export function useRiskPlan(): FSARiskPlan | undefined {
  const kept = useAppSelector((state) => state.accountInfo.fsaRiskPlanStatus);
  return useMemo(() => readRiskPlan(kept), [kept]);
}
