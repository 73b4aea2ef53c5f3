/*
 * Checks which dates `useBarDays` names for a bar, depending on its length and the time passed
 * since its start.
 */
import { renderHook } from '@testing-library/react-native';
import { DAY_IN_SECONDS } from '@/lib/common/durations';
import { useBarDays } from './useBarDays';

const START = Date.UTC(2026, 5, 10);

test.each([
  ['a day', 1, 5, '06/10/2026'],
  ['two days', 2, 5, '06/10/2026 – 06/11/2026'],
  ['two days of which the second is still to come', 2, 0.7, '06/10/2026'],
])('a bar of %s', (_, days, passed, text) => {
  // With 0.7 days passed, no second day has begun, so one date remains.
  jest.spyOn(Date, 'now').mockReturnValue(START + passed * DAY_IN_SECONDS * 1000);
  const { result } = renderHook(useBarDays);
  expect(result.current({ timestamp: START / 1000 }, days * DAY_IN_SECONDS)).toBe(text);
});
