/*
 * Covers how the investment of a moved bot carries over to a new form: first the calculation in
 * `startableAmount`, then `useEarlierAmount` while the balance changes between renders.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useState } from 'react';
import type { AmountInput } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { startableAmount, useEarlierAmount } from './useEarlierAmount';

// With two places, 1234.567 is cut to 1234.56, never rounded up beyond the balance. A balance of
// 12 is below the least amount of 40, so the earlier 4000 stays.
test.each([
  ['as it was', '4000', '40', '5000', '4000'],
  ['what is left, where coins came back', '4000', '40', '1234.567', '1234.56'],
  ['as it was, where a bot needs more by now', '100', '113.201', '5000', '100'],
  ['as it was, where no bot could start', '4000', '40', '12', '4000'],
  ['no more decimals than its field shows', '3000.12345678', '40', '5000', '3000.12'],
])('a bot is set up again with %s', (_, earlier, least, available, amount) => {
  expect(startableAmount(earlier, { least, available, places: 2 })).toBe(amount);
});

/**
 * Sets no `earlier`, as when the user types. Without it, the hook stops fitting the amount to the
 * balance.
 */
const typed = (text: string): AmountInput => ({ moved: 'text', text, slider: 0 });

// Each case begins with 2000 and is fitted to a balance of 1200. A later balance of 600 gives 600
// and keeps the message; 2500 brings back 2000 and removes it.
test.each([
  ['is fitted again when the money of the bot before it leaves', undefined, '600', '600', true],
  ['grows with the money that was still on its way', undefined, '2500', '2000', false],
  ['stays as the user types it', '1100', '2500', '1100', false],
])('the amount of a moved bot %s', (_, own, later, end, isMissing) => {
  const { result, rerender } = renderHook(
    ({ available }: { available: string }) => {
      const [amount, setAmount] = useState<AmountInput>({ ...typed('2000'), earlier: '2000' });
      const missing = useEarlierAmount(amount, { least: '40', available, places: 2 }, 'USDT', setAmount);
      return { text: amount.text, missing, setAmount };
    },
    { initialProps: { available: '' } },
  );
  // Until this render the balance was empty, which counts as unknown and leaves the amount alone.
  rerender({ available: '1200' });
  expect(result.current).toMatchObject({ text: '1200', missing: expect.stringContaining('2,000 USDT') });
  if (own) act(() => result.current.setAmount(typed(own)));
  rerender({ available: later });
  expect(result.current.text).toBe(end);
  expect(result.current.missing !== undefined).toBe(isMissing);
});
