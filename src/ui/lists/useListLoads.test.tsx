/*
 * Drives `useListLoads` with a source kept in a variable: each change replaces part of it and
 * renders the hook again. The page parameters that the hook asks for are collected but not
 * answered, so a test reports each outcome itself. Toasts go to a mock, and the translator hands
 * back its keys.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ListSource, PageParams } from '@/lib/common/listSource';
import { toast } from '../overlays/toast';
import { RefreshState } from './RefreshFlatList';
import { ReqBaseType, useListLoads } from './useListLoads';

jest.mock('../overlays/toast', () => ({ toast: jest.fn() }));
jest.mock('@/core/i18n/useTranslators', () => {
  // One function for all renders: `$st` is a dependency of the hook's answer effect, and a new one
  // at each render would run that effect before an answer came.
  const translate = (key: string) => key;
  return { useStr: () => translate };
});

const { Idle, HeaderRefreshing, FooterRefreshing, NoMoreData, Failure, EmptyData } = RefreshState;

type Changes = Partial<ListSource<string>>;

function show(listType: ReqBaseType = ReqBaseType.ReqBaseListToken, finishFetchData?: (isError: boolean) => void) {
  const asked: PageParams[] = [];
  // Made once per `show`, because the hook asks for the first page again whenever `setParams`
  // changes.
  const setParams = (params: PageParams) => {
    asked.push(params);
  };
  let source: ListSource<string> = { list: [], loading: false, isError: false, hasMore: true, setParams };
  const { result, rerender } = renderHook(() => useListLoads({ ...source, listType, finishFetchData }));
  const change = (changes: Changes) => {
    source = { ...source, ...changes };
    rerender({});
  };
  return {
    asked,
    list: result,
    change,
    /** Reports a request as a source does: it runs, then it has ended. */
    answer(changes: Changes) {
      // The answer effect skips this render; going back to false runs it again, even if the list,
      // the error and `hasMore` stay the same.
      change({ loading: true });
      change({ loading: false, isError: false, ...changes });
    },
  };
}

beforeEach(() => jest.mocked(toast).mockClear());

test('chains pages by their tokens until there are no more', () => {
  const { asked, list, answer } = show();
  expect(list.current.refreshState).toBe(HeaderRefreshing);
  answer({ list: ['a'], next_page_token: 't2' });
  expect(list.current).toMatchObject({ refreshState: Idle, shown: ['a'] });

  act(() => list.current.loadMore());
  expect(list.current.refreshState).toBe(FooterRefreshing);
  answer({ list: ['a', 'b'], hasMore: false });
  act(() => list.current.loadMore());
  expect(list.current).toMatchObject({ refreshState: NoMoreData, shown: ['a', 'b'] });
  expect(asked).toEqual([{}, { next_page_token: 't2' }]);
  expect(toast).not.toHaveBeenCalled();
});

test('numbers pages from 1 at the start and at each pull', () => {
  const { asked, list, answer } = show(ReqBaseType.ReqBaseListPage);
  answer({ list: ['a'], next_page: 2 });
  act(() => list.current.loadMore());
  answer({ list: ['a', 'b'], next_page: 3 });
  act(() => list.current.refresh());
  expect(asked).toEqual([{ next_page: 1 }, { next_page: 2 }, { next_page: 1 }]);
});

test('keeps the old items during a refresh and says once that it is done', () => {
  const { list, change, answer } = show();
  answer({ list: ['a'] });
  act(() => list.current.refresh());
  // An empty list isn't taken over during loading, so the row 'a' stays until `loading` is false.
  change({ loading: true, list: [] });
  expect(list.current).toMatchObject({ refreshState: HeaderRefreshing, shown: ['a'] });
  change({ loading: false, list: ['b'] });
  expect(list.current).toMatchObject({ refreshState: Idle, shown: ['b'] });
  // No request is open here, so the list changes without a second toast.
  change({ list: [] });
  expect(list.current.refreshState).toBe(EmptyData);
  expect(toast).toHaveBeenCalledTimes(1);
  expect(toast).toHaveBeenCalledWith('feed_refresh_success_toast');
});

test('waits for the answer while a source without one makes new empty lists', () => {
  const finished = jest.fn();
  const { list, change, answer } = show(ReqBaseType.ReqBaseDetail, finished);
  // This is a new empty array, but the hook swaps it for one constant. Otherwise its effect would
  // end the first request here and show EmptyData.
  change({ list: [] });
  expect(list.current.refreshState).toBe(HeaderRefreshing);
  answer({ isError: true, error: { code: -1, message: 'Gone' } });
  expect(list.current.refreshState).toBe(Failure);
  expect(finished.mock.calls).toEqual([[true]]);
  expect(toast).not.toHaveBeenCalled();
});

test('tells a failure, and no success after the next load that nobody pulled for', () => {
  const { list, answer } = show();
  answer({ list: ['a'], next_page_token: 't2' });
  act(() => list.current.refresh());
  answer({ isError: true, error: { code: -1, message: 'Gone' } });
  expect(toast).toHaveBeenCalledWith(expect.stringContaining('Gone'));
  // The failed pull has already reset its mark to 'none', and this load sets 'byItself', so its
  // success stays silent.
  act(() => list.current.loadMore());
  answer({ list: ['a', 'b'] });
  expect(toast).toHaveBeenCalledTimes(1);
});
