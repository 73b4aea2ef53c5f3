/*
 * Feeds the helper a series of drawn figures with a mocked flash and a faked clock, and counts the
 * starts that each one causes.
 */
import { PercentAnimHelper } from './PercentAnimHelper';

test('a change flashes when it moves, but not the first one, and not twice within 1.2 seconds', () => {
  // The clock must begin well above 1200: the helper keeps 0 for "no flash yet" and measures the
  // rest from there.
  jest.useFakeTimers({ now: 1_000_000 });
  const flash = { start: jest.fn(), reset: jest.fn() };
  const helper = new PercentAnimHelper(flash);
  const flashesAt = (text: string, after: number) => {
    jest.advanceTimersByTime(after);
    flash.start.mockClear();
    helper.onRender(text, text !== '--');
    return flash.start.mock.calls.length;
  };
  expect(flashesAt('--', 0)).toBe(0);
  expect(flashesAt('+1.00%', 0)).toBe(0);
  expect(flashesAt('+1.00%', 5000)).toBe(0);
  expect(flashesAt('+1.01%', 0)).toBe(1);
  expect(flashesAt('+1.02%', 1000)).toBe(0);
  // A change that came too soon isn't flashed later.
  expect(flashesAt('+1.02%', 1000)).toBe(0);
  // 2000 ms after the flash at +1.01%, so the rest is over.
  expect(flashesAt('+1.03%', 0)).toBe(1);

  helper.resetAnimation();
  expect(flash.reset).toHaveBeenCalledTimes(1);
  expect(flashesAt('-7.00%', 5000)).toBe(0);
  expect(flashesAt('-7.01%', 0)).toBe(1);
  jest.useRealTimers();
});
