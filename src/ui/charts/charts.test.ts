/*
 * Checks the arithmetic behind the ring, line and bar charts without rendering anything. Small
 * round inputs go straight into `slicesOf`, `drawLine`, `boundsOf` and `drawBars`, so that each
 * expected number can be worked out by hand.
 */
import { drawLine } from './linePath';
import { boundsOf, drawBars } from './profitBars';
import { slicesOf } from './slices';

const color = ['red', 'red'] as const;
/**
 * The values add up to 100, and the second is zero: its key '1' must be missing from the slices.
 */
const data = ['50', '0', '25', '25'].map((value, index) => ({ key: String(index), value, color }));

describe('the slices of a ring', () => {
  const places = (angles: Parameters<typeof slicesOf>[1]) =>
    slicesOf(data, angles).slices.map(({ key, begin, length }) => [key, begin, length]);

  test('share the full circle; nothing has no slice', () => {
    expect(places({})).toEqual([
      ['0', 0, 0.5],
      ['2', 0.5, 0.25],
      ['3', 0.75, 0.25],
    ]);
    expect(slicesOf([{ key: 'a', value: '0', color }], {}).slices).toEqual([]);
  });

  test('share a part of it, each with its half of the gaps', () => {
    // Half a circle gives shares of 0.25, 0.125 and 0.125, and the gap is 0.01 of the circle. The
    // first slice thus begins at 0.005 and is 0.24 long.
    const angles = { startAngle: -Math.PI / 2, endAngle: Math.PI / 2, padAngle: 0.02 * Math.PI };
    // The keys pass through `Number` as well, which is why they appear as '0.000'.
    expect(places(angles).map((slice) => slice.map((value) => Number(value).toFixed(3)))).toEqual([
      ['0.000', '0.005', '0.240'],
      ['2.000', '0.255', '0.115'],
      ['3.000', '0.380', '0.115'],
    ]);
    expect(slicesOf(data, { endAngle: -2 * Math.PI }).isReversed).toBe(true);
  });
});

describe('a line', () => {
  const box = { width: 100, height: 50, margin: 5 };
  test('reaches from edge to edge and from the least to the greatest value', () => {
    const points = [
      { x: 1000, y: 20 },
      { x: 1250, y: 40 },
      { x: 2000, y: 30 },
    ];
    const { line, area, nearest } = drawLine(points, box);
    expect(line).toBe('M0.0,45.0L25.0,5.0L100.0,25.0');
    expect(area).toBe(`${line}V50H0.0Z`);
    // The points lie at 0, 25 and 100, so the nearest one changes at 12.5 and 62.5. Positions
    // outside the chart give the first or last point.
    expect([-5, 12, 13, 62, 63, 500].map(nearest)).toEqual([0, 0, 1, 1, 2, 2]);
  });

  test('that never changes, has one point or none, is drawn too', () => {
    expect(
      drawLine(
        [
          { x: 0, y: 7 },
          { x: 9, y: 7 },
        ],
        box,
      ).line,
    ).toBe('M0.0,25.0L100.0,25.0');
    // A single point has no range of `x`, and is placed at the right edge.
    expect(drawLine([{ x: 3, y: 7 }], box).line).toBe('M100.0,25.0');
    expect(drawLine([], box)).toMatchObject({ line: '', area: '' });
  });
});

describe('bars of profits', () => {
  test.each([
    ['gains alone leave out a part of their height', [10, 12], [9, 12]],
    ['losses alone as well', [-1, -3], [-3, 0]],
    ['losses far from zero', [-10, -12], [-12, -9]],
    ['one gain', [5], [0, 5]],
    ['one loss', [-5], [-5, 0]],
    ['nothing gained', [0, 0], [0, 1]],
    ['nothing known', [], [0, 1]],
  ])('%s', (_, values, bounds) => expect(boundsOf(values)).toEqual(bounds));

  test('stand on the zero line or hang from it, inside the chart', () => {
    // Seven steps are fewer than the least 21 slots, so the bar width is 620 / 62 = 10.
    const box = { width: 310, height: 100, end: 7, span: 7, step: 1 };
    const { bars, barWidth, zero } = drawBars(
      [3, -1].map((pnl, index) => ({ timestamp: 7 * index, pnl })),
      box,
    );
    expect([barWidth, zero]).toEqual([10, 75]);
    // Centred on their times, the bars would stick out at both edges; `left` is kept between 0 and
    // 300.
    expect(bars.map(({ left, top, length }) => [left, top, length])).toEqual([
      [0, 0, 75],
      [300, 75, 25],
    ]);
    const losses = drawBars(
      [
        { timestamp: 3, pnl: -12 },
        { timestamp: 4, pnl: -10 },
      ],
      box,
    );
    // The axis runs from -12 to -9, so the bars hang from the top edge.
    expect([losses.zero, losses.hasZero, losses.bars[0]?.length]).toEqual([0, false, 100]);
  });
});
