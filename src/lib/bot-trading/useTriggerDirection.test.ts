import { renderHook } from '@testing-library/react-native';
import { useTriggerDirection, useTypedTrigger } from './useTriggerDirection';

test('a trigger at the price of that moment is reached, and stays so', () => {
  const { result, rerender } = renderHook(
    ([trigger, price]: [string, string]) => useTypedTrigger({ symbol: 'BTC/USDT' }, trigger, price),
    { initialProps: ['60000.0', '60000'] },
  );
  const isReached = (trigger: string, price: string) => {
    rerender([trigger, price]);
    return result.current.isReached;
  };
  expect([isReached('60000.0', '60000'), isReached('60000.0', '60100'), isReached('60001', '60000')]).toEqual([
    true,
    true,
    false,
  ]);
});

test('the way to a trigger is settled as it is typed, and not by the prices that come after', () => {
  const { result, rerender } = renderHook(
    ([symbol, trigger, price]: [string, string, string]) => useTriggerDirection({ symbol }, trigger, price),
    { initialProps: ['BTC/USDT', '', ''] },
  );
  const steps: [trigger: string, price: string, direction: string | undefined, symbol?: string][] = [
    ['60100', '', undefined],
    // The first price that is known settles the direction.
    ['60100', '60000', '1'],
    ['60100', '60200', '1'],
    ['60100', '', '1'],
    // A trigger price that is typed anew gets a new direction.
    ['6010', '60200', '-1'],
    ['60100', '60200', '-1'],
    ['', '60200', undefined],
    ['60100', '60000', '1'],
    ['60100', '70000', '-1', 'ETH/USDT'],
  ];
  for (const [trigger, price, direction, symbol = 'BTC/USDT'] of steps) {
    rerender([symbol, trigger, price]);
    expect(result.current).toBe(direction);
  }
});
