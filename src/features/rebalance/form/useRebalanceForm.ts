import { useState } from 'react';
import { useSpendable } from '@/core/balances/useSpendable';
import { firstAmount, useEarlierAmount } from '@/features/bots';
import type { FollowOrder } from '@/features/trading';
import { coinsOfOrder, SR_QUOTE } from '@/lib/bot-trading/rebalance/portfolio';
import { SmartRebalanceProcessor } from '@/lib/bot-trading/rebalance/SmartRebalanceProcessor';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { SmartRebalanceSubType } from '@/lib/trade/wireBotSettings';
import { isRebalance } from '../rebalanceBot';
import { type RebalanceRule, wireRule } from '../rules/rule';

/**
 * Coins of the copied bot. A coin that isn't traded any more leaves an empty place in a bot of two coins, and is left
 * out of larger ones.
 */
function followedCoins(subType: SmartRebalanceSubType, order: ExchangeOrder | undefined) {
  if (!isRebalance(order)) return undefined;
  const coins = coinsOfOrder(order);
  return subType === SmartRebalanceSubType.double_coins ? coins : coins.filter(({ symbol }) => symbol);
}

/** Investment and coins of a form, with all that is worked out from them. */
export function useRebalanceForm(subType: SmartRebalanceSubType, rule: RebalanceRule, followOrder?: FollowOrder) {
  const { order, copyType } = followOrder ?? {};
  const [amount, setAmount] = useState(() =>
    firstAmount(copyType, isRebalance(order) ? order.exchangeSROrder.totalInvest : undefined),
  );
  const [followed] = useState(() => followedCoins(subType, order));
  // BTC is only there to complete the pair: the balance is that of the quote coin.
  const balance = useSpendable({ base: 'BTC', quote: SR_QUOTE });
  const { rebalance_enabled, rebalance_trigger_type, rebalance_param } = wireRule(rule);
  const form = {
    subType,
    amount,
    balance: balance?.quoteAvailable,
    rebalanceEnable: rebalance_enabled,
    rebalanceMode: rebalance_trigger_type,
    rebalance_param,
  };
  const { params, ...changes } = SmartRebalanceProcessor.useUserParams(form, followed);
  const bounds = { least: params.minInvest, available: params.balance, places: 2 };
  const missing = useEarlierAmount(amount, bounds, SR_QUOTE, setAmount);
  return { params, ...changes, setAmount, missing };
}
