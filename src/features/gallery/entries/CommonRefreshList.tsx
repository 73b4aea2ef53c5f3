/*
 * Gallery page that runs the paged list against a made-up source, which answers after a short
 * delay. The list calls setParams with a page, the source sets loading, and the answer then
 * replaces or extends the rows. The page to ask for next travels back to the list as next_page.
 */
import { useCallback, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import type { ListSource, PageParams } from '@/lib/common/listSource';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { ReqBaseType } from '@/ui/lists/useListLoads';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

const styles = StyleSheet.create({ row: { padding: 16, fontSize: 14 } });

const PAGES = 3;
const ROWS = 12;
/**
 * Rows on a short page: all three pages together have 9 rows, against 36 with ROWS.
 */
const FEW = 3;
const DELAY = 500;

type Answer = 'pages' | 'short pages' | 'nothing' | 'failure at first';

/**
 * State before the first request. It says that there is more, though no page has been loaded yet.
 */
const beginning = { list: [] as string[], loading: false, isError: false, hasMore: true, next_page: 1 };

/** Example of a list's source, in place of a feature's request. */
function useExampleSource(answer: Answer): ListSource<string> {
  const [state, setState] = useState(beginning);
  // Counts the answers given so far; its value is read in the updater below, so setParams doesn't
  // depend on it.
  const [, setTries] = useState(0);
  const setParams = useCallback(
    ({ next_page: page = 1 }: PageParams) => {
      // Keeps the earlier rows in the state while the next page is loading.
      setState((before) => ({ ...before, loading: true }));
      setTimeout(() => {
        setTries((tries) => {
          // True for the first answer alone, so a second try succeeds.
          const isError = answer === 'failure at first' && tries === 0;
          const length = answer === 'short pages' ? FEW : ROWS;
          // Numbers run on across pages: page 2 with 12 rows gives Order 13 to Order 24.
          const rows = Array.from({ length }, (_, index) => `Order ${(page - 1) * length + index + 1}`);
          // Page 1 replaces the list, which makes a refresh start over; later pages are added to
          // it. After page 3 hasMore is false, as 3 < 3 fails.
          setState(({ list }) => ({
            list: answer === 'nothing' || isError ? [] : page === 1 ? rows : [...list, ...rows],
            loading: false,
            isError,
            hasMore: page < PAGES,
            next_page: page + 1,
          }));
          return tries + 1;
        });
      }, DELAY);
    },
    [answer],
  );
  // The error is there even after a success, so isError is what tells a failure.
  return { ...state, error: { code: -1, message: 'The service didn’t answer' }, setParams };
}

function Example({ answer }: { answer: Answer }) {
  const { accent } = useTheme();
  return (
    <CommonRefreshList
      {...useExampleSource(answer)}
      listType={ReqBaseType.ReqBaseListPage}
      renderItem={({ item }) => <Text style={[styles.row, { color: accent }]}>{item}</Text>}
    />
  );
}

export const entry: GalleryEntry = {
  name: 'CommonRefreshList',
  from: '@/ui/lists/CommonRefreshList',
  use: 'A server’s list in pages: give it the state of the request, and it loads, refreshes, loads more and reports. RefreshFlatList is the list alone, RefreshControl the pull for any other list.',
  states: [
    { title: 'pages', height: 300, wide: true, render: () => <Example answer="pages" /> },
    { title: 'pages that don’t fill it', height: 600, wide: true, render: () => <Example answer="short pages" /> },
    { title: 'nothing', height: 340, wide: true, render: () => <Example answer="nothing" /> },
    { title: 'failure at first', height: 340, wide: true, render: () => <Example answer="failure at first" /> },
  ],
};
