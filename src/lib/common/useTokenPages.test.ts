/*
 * Checks how the hook joins pages, news and failures into one list. `show` renders it with a
 * `read` that hands out a new subject on each call, so a test decides when and in which order
 * requests end. Items are single letters, newest first, and `now` prints them with the next token,
 * so one string tells where the list stands. The last two tests render the hook themselves, as
 * they need two lists or pages that answer at once.
 */
import { act, renderHook } from '@testing-library/react-native';
import { of, Subject } from 'rxjs';
import { type TokenPage, useTokenPages } from './useTokenPages';

/**
 * Must stay one function: the hook's news effect depends on it, so a new one on each render would
 * drop a read in progress.
 */
const idOf = (item: string) => item;

function show() {
  const news = new Subject<void>();
  const answers: Subject<TokenPage<string>>[] = [];
  // Made once for each `show`, since the hook takes another `read` for another list and shows none
  // of the old items.
  const read = () => {
    const answer = new Subject<TokenPage<string>>();
    answers.push(answer);
    return answer;
  };
  const { result } = renderHook(() => useTokenPages({ read, idOf, news }));
  const answer = (items: string, nextPageToken?: string) =>
    act(() => answers.at(-1)?.next({ items: items.split(''), nextPageToken }));
  const hear = () => act(() => news.next());
  return {
    load(pageToken: string | undefined, items: string, next?: string) {
      act(() => result.current.setParams({ next_page_token: pageToken }));
      answer(items, next);
    },
    hear,
    tell(items: string, next?: string) {
      // The news come first: they make the hook read at once, so that this read is the last in
      // `answers`.
      hear();
      answer(items, next);
    },
    fail: () => act(() => answers.at(-1)?.error(new Error('busy'))),
    /** Starts a request, and answers a function that ends exactly this one. */
    ask(pageToken?: string) {
      act(() => result.current.setParams({ next_page_token: pageToken }));
      // Kept here, because a later read would take its place at the end of `answers`.
      const asked = answers.at(-1);
      return (items: string, nextPageToken?: string) =>
        act(() => asked?.next({ items: items.split(''), nextPageToken }));
    },
    answer,
    isError: () => result.current.isError,
    hasMore: () => result.current.hasMore,
    now: () => `${result.current.list.join('')} ${result.current.next_page_token ?? ''}`,
  };
}

test('newer items come in front of what was loaded, and one that has changed its place stands once', () => {
  const list = show();
  list.load(undefined, 'dc', '2');
  list.load('2', 'ba', '3');
  // `b` and `d` are known, so the page reaches the old list: `bed` goes in front, and `c` and `a`
  // remain of `dcba`. The token stays 3, as the end of the list hasn't moved.
  list.tell('bed', '2');
  expect(list.now()).toBe('bedca 3');
});

test.each([undefined, ''])('a page whose next one is named %j is the last', (next) => {
  const list = show();
  list.load(undefined, 'dc', '2');
  expect(list.hasMore()).toBe(true);
  list.load('2', 'ba', next);
  expect([list.now(), list.hasMore()]).toEqual(['dcba ', false]);
});

test('a list that missed more than a page begins anew, and loads on from there', () => {
  const list = show();
  list.load(undefined, 'ba', '2');
  list.tell('ih', '2b');
  expect(list.now()).toBe('ih 2b');
  list.load('2b', 'gfedcba');
  expect(list.now()).toBe('ihgfedcba ');
});

test('a page that comes after the list has begun anew leaves no gap in it', () => {
  const list = show();
  list.load(undefined, 'ba', '2');
  const answerLate = list.ask('2');
  list.tell('ih', '2b');
  // News don't cancel this request. It was asked with token 2, but the list now goes on at 2b, so
  // its items are dropped.
  answerLate('zy', '3');
  expect(list.now()).toBe('ih 2b');
});

test('news that could not be read are asked for again, and end a failure of the list', () => {
  jest.useFakeTimers();
  const list = show();
  list.ask();
  list.fail();
  expect(list.isError()).toBe(true);
  list.tell('ba', '2');
  expect([list.now(), list.isError()]).toEqual(['ba 2', false]);

  list.hear();
  list.fail();
  act(() => jest.advanceTimersByTime(1000));
  // Reaches the list only if the hook has read again by now: a subject that has failed ignores
  // further values.
  list.answer('cb', '2');
  expect(list.now()).toBe('cba 2');
});

test('another list shows nothing of the one before, whose answer comes too late', () => {
  const answers: Record<string, Subject<TokenPage<string>>> = { fees: new Subject(), transfers: new Subject() };
  const reads = {
    fees: () => answers.fees as Subject<TokenPage<string>>,
    transfers: () => answers.transfers as Subject<TokenPage<string>>,
  };
  const { result, rerender } = renderHook((kind: keyof typeof reads) => useTokenPages({ read: reads[kind], idOf }), {
    initialProps: 'fees',
  });
  const answer = (kind: string, item: string) => act(() => answers[kind]?.next({ items: [item], nextPageToken: '2' }));
  act(() => result.current.setParams({}));
  answer('fees', 'f');
  act(() => result.current.setParams({ next_page_token: '2' }));
  rerender('transfers');
  // The held state belongs to the other `read`, so the empty one shows before anything is
  // requested.
  expect(result.current).toMatchObject({ list: [], loading: true });
  answer('fees', 'late');
  act(() => result.current.setParams({}));
  answer('transfers', 't');
  expect(result.current.list).toEqual(['t']);
});

test('pages that leave nothing to show are passed over, also in the newest ones, and the last one ends the list', () => {
  const pages: Record<string, TokenPage<string>> = {
    '1': { items: [], nextPageToken: '2' },
    '2': { items: ['b'], nextPageToken: '3' },
    '3': { items: [], nextPageToken: '3' },
  };
  const read = (token = '1') => of(pages[token] as TokenPage<string>);
  const news = new Subject<void>();
  const { result } = renderHook(() => useTokenPages({ read, idOf, news }));
  act(() => result.current.setParams({}));
  expect(result.current).toMatchObject({ list: ['b'], next_page_token: '3' });
  pages['2'] = { items: ['c', 'b'], nextPageToken: '3' };
  act(() => news.next());
  expect(result.current.list).toEqual(['c', 'b']);
  // Page 3 is empty and names itself as the next one, which would never end if it were followed.
  act(() => result.current.setParams({ next_page_token: '3' }));
  expect(result.current).toMatchObject({ list: ['c', 'b'], loading: false, hasMore: false });
});
