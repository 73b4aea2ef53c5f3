import { act, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { defer, of } from 'rxjs';
import { settled } from '@/lib/common/testing';
import { openPage } from '@/ui/testing';
import { Text } from '@/ui/text/Text';
import { leaveOut, written } from './ownChanges';
import { useFeedPages } from './useFeedPages';

let items = ['b', 'a'];
const read = () => defer(() => of({ items }));
const idOf = (id: string) => id;
const SENT = ['c'];

function List() {
  const { list, setParams } = useFeedPages({ read, idOf, sent: SENT });
  useEffect(() => setParams({}), [setParams]);
  return <Text>{list.join(' ')}</Text>;
}

test('what was just sent stands in front, once, until it is deleted', async () => {
  openPage(List);
  expect(await screen.findByText('c b a')).toBeTruthy();
  items = ['d', 'c', 'b', 'a'];
  await act(async () => written.next());
  await act(settled);
  expect(screen.getByText('c d b a')).toBeTruthy();
  act(() => leaveOut('c'));
  expect(screen.getByText('d b a')).toBeTruthy();
});
