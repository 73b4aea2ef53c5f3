import { useCallback, useEffect } from 'react';
import { map, type Observable } from 'rxjs';
import { stakingGaps } from '@/core/staking/stakingChanges';
import { useTokenPages } from '@/lib/common/useTokenPages';
import { type HistoryQuery, StakingApi } from '@/lib/earn/stakingCalls';
import { isShownOperation } from '@/lib/earn/stakingFigures';
import type { WireStakingOperation, WireStakingPage } from '@/lib/earn/wireStaking';

const PAGE = 10;

type Read = (query: HistoryQuery) => Observable<WireStakingPage<WireStakingOperation>>;

const idOf = ({ id, txid }: WireStakingOperation): string => id ?? txid;

type IsShown = (operation: WireStakingOperation) => boolean;

/** Both functions must stay the same: another one means another list. */
function useRecords(product_id: number, read: Read, isShown?: IsShown) {
  const readPage = useCallback(
    (token = '1') =>
      read({ product_id, page_no: Number(token), page_size: PAGE }).pipe(
        map(({ rows, pagination }) => ({
          items: isShown ? rows.filter(isShown) : rows,
          nextPageToken:
            pagination && pagination.cur_page < pagination.total_pages ? String(pagination.cur_page + 1) : undefined,
        })),
      ),
    [product_id, read, isShown],
  );
  const pages = useTokenPages({ read: readPage, idOf, news: stakingGaps });
  const { setParams, next_page_token, loading, hasMore } = pages;
  useEffect(() => setParams({}), [setParams]);
  return {
    ...pages,
    more: hasMore && !loading ? () => setParams({ next_page_token }) : undefined,
    reload: () => setParams({}),
  };
}

export type Records = ReturnType<typeof useRecords>;

/** History of the rewards that a product has paid, and of those that were claimed. */
export const useStakingProfitHistory = (productId: number) =>
  useRecords(productId, StakingApi.getUserStakingProfitHistory);

/** History of stakes, renewals and redemptions, also those that are still on their way. */
export const useStakingHistory = (productId: number) =>
  useRecords(productId, StakingApi.getUserStakingHistory, isShownOperation);
