/*
 * Reads the grid's pairs of orders page by page, turns them into numbered rows with their profits,
 * and shows these in a refreshable list below the header. The pages come from `read` through
 * `useTokenPages`, which is also given a stream of news about the bot and its count of pairs.
 * `transactionsOf` then works on the whole loaded list, because the numbers run down from the
 * grid's total. Which rows are unfolded is kept here by id, so it outlasts a new calculation of
 * the list.
 */
import { useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';
import { distinctUntilChanged, map, merge, skip } from 'rxjs';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useTicker } from '@/core/market/tickerHooks';
import { useNewsOfBot } from '@/core/orders/liveOrderHooks';
import { useHandedOn } from '@/lib/common/streamHooks';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { isFirstGrid } from '../../pairGrid';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';
import { GridTransactionHeader } from './GridTransactionHeader';
import { GridTransactionRow } from './GridTransactionRow';
import { type GridTransaction, idOf, transactionsOf } from './transactions';

const PAGE = 20;

const keyOf = ({ id }: GridTransaction) => id;

/** The grid's trades with what they earned, the latest first. */
function useTransactions() {
  const api = useTradeAPI();
  const { bot, grid } = useOrderDetailEnv();
  const { id: orderId, orderType, base, quote } = bot;
  const read = useCallback(
    (pageToken?: string) =>
      api.queryGridPairedCloseOrderListV2({ orderId, orderType, pageToken, limit: PAGE }).pipe(
        map(({ pairedOrderList, nextPageToken }) => ({
          items: pairedOrderList,
          nextPageToken: nextPageToken ?? undefined,
        })),
      ),
    [api, orderId, orderType],
  );
  const changes = useNewsOfBot(orderId);
  const count = useHandedOn(grid.trx_history);
  // The pairs may have been read before the bot's own count of them, by which they are numbered.
  const news = useMemo(() => merge(changes, count.pipe(distinctUntilChanged(), skip(1))), [changes, count]);
  const pages = useTokenPages({ read, idOf, news });
  // For such a grid `transactionsOf` divides by the base price. Until a price is known it gets 0,
  // because undefined would mean that the profit is counted in the quote coin.
  const earnsBase = grid.earnCoin === base;
  const price = useTicker(earnsBase ? base : undefined, quote)?.latest;
  const { list: pairs } = pages;
  // A first grid without an opening price gets 0, not undefined: a defined value is what makes
  // `transactionsOf` use the rules of the first grids, and 0 merely leaves sales from the opening
  // without a profit.
  const initPrice = isFirstGrid(bot) ? (grid.openInitPrice ?? 0) : undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the count runs ahead of the list until that has been read
  const list = useMemo(
    () =>
      transactionsOf(pairs, {
        completed: grid.trx_history,
        basePrice: earnsBase ? (price ?? 0) : undefined,
        initPrice,
      }),
    [pairs, earnsBase, price, initPrice],
  );
  return { ...pages, list };
}

export function GridProTransactionPage() {
  const transactions = useTransactions();
  const [expanded, setExpanded] = useState<ReadonlySet<string>>(new Set());
  // Builds a new set for each press, since React skips an update whose state is the same object.
  // The function itself stays the same, so the memoized rows don't redraw on its account.
  const toggle = useCallback(
    (id: string) =>
      setExpanded((before) =>
        before.has(id) ? new Set([...before].filter((each) => each !== id)) : new Set([...before, id]),
      ),
    [],
  );
  const last = transactions.list.at(-1)?.id;
  return (
    <View testID={gridDetailIds.transactions} style={{ flex: 1 }}>
      <CommonRefreshList
        {...transactions}
        keyExtractor={keyOf}
        renderItem={({ item }) => (
          <GridTransactionRow
            transaction={item}
            isExpanded={expanded.has(item.id)}
            isLast={item.id === last}
            onToggle={toggle}
          />
        )}
        ItemSeparatorComponent={null}
        ListHeaderComponent={<GridTransactionHeader />}
      />
    </View>
  );
}
