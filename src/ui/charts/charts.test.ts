import { drawLine } from './linePath';
import { slicesOf } from './slices';

const color = ['red', 'red'] as const;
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
    const angles = { startAngle: -Math.PI / 2, endAngle: Math.PI / 2, padAngle: 0.02 * Math.PI };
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
    expect(drawLine([{ x: 3, y: 7 }], box).line).toBe('M100.0,25.0');
    expect(drawLine([], box)).toMatchObject({ line: '', area: '' });
  });
});
