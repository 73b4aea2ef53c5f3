/*
 * Checks how useFeedPages merges a sent entry with the pages it reads, through a small list that
 * prints ids and likes as text.
 */
import { act, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { defer, of } from 'rxjs';
import { settled } from '@/lib/common/testing';
import { openPage } from '@/ui/testing';
import { Text } from '@/ui/text/Text';
import { leaveOut, written } from './ownChanges';
import { useFeedPages } from './useFeedPages';

const entry = (id: string, likes = 0) => ({ id, likes });
let items = [entry('b'), entry('a')];
/**
 * defer looks at items on each subscription, so the new array is found when written emits. The
 * function stays the same, as another one would count as another list.
 */
const read = () => defer(() => of({ items }));
const idOf = ({ id }: { id: string }) => id;
const SENT = [entry('c')];

function List() {
  const { list, setParams } = useFeedPages({ read, idOf, sent: SENT });
  useEffect(() => setParams({}), [setParams]);
  return <Text>{list.map(({ id, likes }) => `${id}${likes || ''}`).join(' ')}</Text>;
}

test('what was just sent stands in front, once and with its newest likes, until it is deleted', async () => {
  openPage(List);
  expect(await screen.findByText('c b a')).toBeTruthy();
  // The entry is now both sent and read. It keeps its place in front but takes the read version,
  // hence c2 before d.
  items = [entry('d'), entry('c', 2), entry('b'), entry('a')];
  await act(async () => written.next());
  await act(settled);
  expect(screen.getByText('c2 d b a')).toBeTruthy();
  act(() => leaveOut('c'));
  expect(screen.getByText('d b a')).toBeTruthy();
});
