/*
 * Drives bottom sheets through the app sheet's controller and checks their order, their height and
 * the reports of their end. Timers are fake, so a sheet that is told to close stays on screen
 * until `settle` runs. Sheets opened through `present` show their name as text, which `shown`
 * looks for, and add it to the shared `events` when they end.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { endUserRequests } from '@/core/account/signedInUser';
import { leavePage } from '@/core/navigation/navigate';
import { overlayIds } from '../overlays/testIds';
import { AppInTest, appSheet, hidden, settle } from '../overlays/testing';
import { Text } from '../text/Text';
import { SheetScrollView } from './DragArea';
import { type SheetModal, SingleBottomSheetModal } from './SingleBottomSheetModal';
import { StackBottomSheetType } from './StackBottomSheet';
import type { SnapPoint } from './sheetStops';

const { custom } = StackBottomSheetType;
/** Names of the sheets that have reported their end. */
const events: string[] = [];

const present = (name: string, snapPoints?: SnapPoint[], onDismiss?: () => void) =>
  act(() =>
    appSheet().present(custom, <Text>{name}</Text>, snapPoints, {}, () => {
      events.push(name);
      onDismiss?.();
    }),
  );

const shown = () => ['A', 'B', 'C'].filter((name) => screen.queryByText(name, hidden));
const height = () => {
  const [panel] = screen.getByTestId(overlayIds.sheet, hidden).children;
  return typeof panel === 'object' ? StyleSheet.flatten(panel.props.style).height : undefined;
};

/** Gives the sheet's list a content of this height. Title and buttons take another 100. */
function listOf(content: number) {
  // The list gets 100 less than the sheet's present height, which leaves the sheet 100 to count
  // beside the content. With [576] the sheet starts at 600 and the list at 500, so a content of
  // 150 gives 250.
  const list = screen.UNSAFE_getByType(ScrollView);
  const layout = { height: Number(height()) - 100 };
  fireEvent(list, 'layout', { nativeEvent: { layout } });
  fireEvent(list, 'contentSizeChange', 390, content);
}

beforeEach(() => {
  jest.useFakeTimers();
  events.length = 0;
  render(<AppInTest page={<Text>Page</Text>} />);
});

afterEach(settle);

test('a sheet with a list is at most as high as it was asked to be, or as the last one', () => {
  // A single number gets the handle's 24 added, so 400 gives 424. The first 414 is the stack's
  // starting value and is used as it is, '50%' is half of a window of 1334, and with two points
  // the sheet opens at the first. A later `undefined` keeps the previous points.
  const heights = [undefined, [400], undefined, ['50%'], [300, 500], undefined].map((points) => {
    act(() => appSheet().present(custom, <SheetScrollView />, points as SnapPoint[] | undefined));
    settle();
    return height();
  });
  expect(heights).toEqual([414, 424, 424, 667, 300, 300]);
  act(() => appSheet().changeSnapPoints([500]));
  expect(height()).toBe(500);
});

test('a page that gives way closes what people could close, and leaves what has to end first', () => {
  present('A');
  act(leavePage);
  settle();
  // B needs options, so it bypasses the helper and can't show up in `events`. That it stayed open
  // is proved by `shown` alone.
  act(() => appSheet().present(custom, <Text>B</Text>, undefined, { dismissOnPanDown: false }));
  act(leavePage);
  settle();
  expect(shown()).toEqual(['B']);
  expect(events).toEqual(['A']);
});

test('a sheet ends where its content ends, and grows with its list', () => {
  act(() => appSheet().present(custom, <SheetScrollView />, [576]));
  listOf(150);
  expect(height()).toBe(250);
  listOf(280);
  expect(height()).toBe(380);
  listOf(2000);
  expect(height()).toBe(600);
  // The sheet has no fixed height: its content decides.
  present('A', [576]);
  settle();
  expect(height()).toBeUndefined();
});

test('sheets that are asked for while one is open follow each other, none lost', () => {
  present('A');
  present('B');
  present('C');
  // Asking for B only starts A's closing; B and C wait until A is gone.
  expect(shown()).toEqual(['A']);
  settle();
  expect(shown()).toEqual(['B']);
  act(() => appSheet().dismissAll());
  expect(shown()).toEqual(['B']);
  settle();
  expect(shown()).toEqual(['C']);
  expect(events).toEqual(['A', 'B']);
});

test('a sheet asked for by the end of another opens after those that wait', () => {
  // C is asked for while A's end is being reported. B is in the queue by then, so C lines up
  // behind it.
  present('A', [300], () => present('C'));
  present('B');
  settle();
  expect(shown()).toEqual(['B']);
  act(() => appSheet().dismiss(custom));
  settle();
  expect(shown()).toEqual(['C']);
});

test('sheets that wait for a page that goes hear of it', () => {
  present('A');
  present('B');
  screen.rerender(<AppInTest />);
  settle();
  expect([...events].sort()).toEqual(['A', 'B']);
});

test("a screen's own sheet shows its state, opens again while it closes, and reports each time once", () => {
  const modal = createRef<SheetModal>();
  const onDismiss = jest.fn();
  const page = (count: number) => (
    <SingleBottomSheetModal ref={modal} snapPoints={[300]} onDismiss={onDismiss}>
      <Text>{`Count ${count}`}</Text>
    </SingleBottomSheetModal>
  );
  screen.rerender(<AppInTest page={page(1)} />);
  act(() => modal.current?.present());
  screen.rerender(<AppInTest page={page(2)} />);
  expect(screen.getByText('Count 2')).toBeTruthy();

  act(() => modal.current?.dismiss());
  // Comes before the closing has finished. The first showing still reports its end once, and the
  // second one reports when the page goes, which makes two.
  act(() => modal.current?.present());
  settle();
  expect(onDismiss).toHaveBeenCalledTimes(1);
  expect(screen.getByText('Count 2')).toBeTruthy();

  screen.rerender(<AppInTest />);
  settle();
  expect(onDismiss).toHaveBeenCalledTimes(2);
});

test('a sheet and those that wait behind it go when the user signs out, and the next user can open theirs', () => {
  present('A');
  present('B');
  act(endUserRequests);
  settle();
  // B was still waiting and hears of the sign-out at once, while A reports after its closing time,
  // hence this order.
  expect([shown(), events]).toEqual([[], ['B', 'A']]);
  present('C');
  expect(shown()).toEqual(['C']);
});
