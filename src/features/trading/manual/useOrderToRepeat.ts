import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useRouteParams } from '@/core/navigation/hooks';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';

interface Repeated {
  order: SpotOrder;
  /** Number that changes each time an order is to be repeated. */
  visit: number;
}

/**
 * The old order that another page wants placed again, once the app trades the pair of that order. `onFound` is called
 * with the order. The order counts once: a user who changes the pair and comes back begins with an empty form.
 */
export function useOrderToRepeat({ symbol }: SymbolRecord, onFound: (order: SpotOrder) => void): Repeated | undefined {
  const navigation = useNavigation();
  const { followOrder: { order } = {} } = useRouteParams<'BUY_SELL'>();
  const [repeated, setRepeated] = useState<Repeated>();
  if (repeated && repeated.order.symbol !== symbol) setRepeated(undefined);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `onFound` is new at each draw
  useEffect(() => {
    if (!order || !('exchangeCustomOrder' in order) || order.symbol !== symbol) return;
    setRepeated({ order, visit: (repeated?.visit ?? 0) + 1 });
    onFound(order);
    navigation.setParams({ followOrder: undefined } as never);
  }, [order, symbol, navigation]);
  return repeated;
}
