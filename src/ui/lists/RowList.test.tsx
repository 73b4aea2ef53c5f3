/*
 * Feeds a list of 1000 rows made-up layout and scroll events, then reads the drawn texts to see
 * which rows exist and which count as visible. The steps build on each other: the shortened list
 * starts from the last scroll position, and the calls of one mock add up.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { RowList } from './RowList';

const HEIGHT = 50;
const rows = Array.from({ length: 1000 }, (_, n) => `row ${n}`);

const drawn = () => screen.getAllByText(/row/).map(({ props: { children } }) => String(children));
const layout = (layoutEvent: object) => ({ nativeEvent: { layout: layoutEvent } });

function scroll(y: number) {
  const size = { contentSize: { height: rows.length * HEIGHT }, layoutMeasurement: { height: 500 } };
  fireEvent.scroll(screen.getByTestId('list'), { nativeEvent: { contentOffset: { y }, ...size } });
}

test('only the rows on the screen and a few around them are there, wherever the list stands', () => {
  const onEndReached = jest.fn();
  const list = (shown: readonly string[]) => (
    <RowList
      testID="list"
      rows={shown}
      rowHeight={HEIGHT}
      renderRow={(row, isVisible) => <Text>{isVisible ? `${row} visible` : row}</Text>}
      onEndReached={onEndReached}
    />
  );
  const { rerender } = render(list(rows));
  fireEvent(screen.getByTestId('list'), 'layout', layout({ height: 500 }));
  // At 20,010 the screen spans 400.2 to 410.2 rows, so the partly shown rows 400 and 410 both
  // count as visible.
  for (const [y, first, last] of [
    [0, 0, 9],
    [25, 0, 10],
    [20_010, 400, 410],
    [49_500, 990, 999],
  ] as const) {
    scroll(y);
    const visible = drawn().filter((text) => text.endsWith('visible'));
    expect([visible[0], visible.at(-1)]).toEqual([`row ${first} visible`, `row ${last} visible`]);
    expect(drawn().length).toBeLessThan(30);
    expect(new Set(drawn()).size).toBe(drawn().length);
  }
  // Only the last scroll gets near enough: 49,500 + 1.2 × 500 = 50,100, beyond the content's
  // 50,000.
  expect(onEndReached).toHaveBeenCalledTimes(1);

  // The list is now shorter than its place on the screen.
  rerender(list(rows.slice(0, 3)));
  // No scroll event has come, so the first visible row is still 990; it is capped at the new
  // length.
  expect(drawn()).toHaveLength(3);
  // A list this short can't be scrolled to its end, so it asks for more by itself.
  fireEvent(screen.getByTestId('list'), 'contentSizeChange', 390, 3 * HEIGHT);
  expect(onEndReached).toHaveBeenCalledTimes(2);
});
