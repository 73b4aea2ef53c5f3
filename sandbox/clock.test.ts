/*
 * Drives the clock under fake timers that start at 0, so each due time is exact. Tasks note their
 * label and the clock's time in `told`, and one list thus proves both the order and the times.
 */
import { Clock } from './clock';

let clock: Clock;
let told: string[];
beforeEach(() => {
  jest.useFakeTimers({ now: 0 });
  clock = new Clock();
  told = [];
});
afterEach(() => jest.useRealTimers());

const tell = (text: string) => () => {
  told.push(`${text} at ${clock.now()}`);
};

test('a task that fails is told, and ends neither the others nor itself', () => {
  const failures = jest.spyOn(console, 'error').mockImplementation();
  clock.every(10, () => {
    tell('fails')();
    throw new Error('no');
  });
  clock.after(15, tell('goes on'));
  clock.advance(20);
  // The failing task set its next run for 30 before it threw, so the machine's timer alone brings
  // that one.
  jest.advanceTimersByTime(10);
  expect(told).toEqual(['fails at 10', 'goes on at 15', 'fails at 20', 'fails at 30']);
  expect(failures).toHaveBeenCalledTimes(3);
  failures.mockRestore();
});

test('a past that is lived through moves nothing else, and what it leaves behind goes on', () => {
  clock.advance(1000);
  clock.after(50, tell('present'));
  // The past begins at 1000 - 300 = 700, so its tasks fall due at 900 and 1010.
  clock.relive(300, () => {
    clock.every(200, tell('past'));
    clock.after(310, tell('later'));
  });
  expect(told).toEqual(['past at 900']);
  clock.advance(200);
  expect(told).toEqual(['past at 900', 'later at 1010', 'present at 1050', 'past at 1100']);
});

test('what is done at once has one time, on a slow machine too', () => {
  clock.advance(500);
  const told = clock.inOneMoment(() => {
    jest.setSystemTime(2000);
    return clock.now();
  });
  expect([told, clock.now()]).toEqual([500, 2500]);
});
