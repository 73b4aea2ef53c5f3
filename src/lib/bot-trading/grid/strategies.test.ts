/*
 * Drives the strategy hook and the one-off query against a fake server under fake timers. A test
 * opens pairs, switches the server's answer and advances the clock, then reads what each hook
 * holds. Order matters: the last step of the first test relies on the file stored earlier in it.
 */
import { act, renderHook } from '@testing-library/react-native';
import { firstValueFrom } from 'rxjs';
import { installTestDependency, TestServer } from '../../common/testing';
import { queryGridMoonStrategy, useMoonStrategy } from './strategies';

/**
 * Numbers must come out as text, a missing `grid_type` is allowed, and 'none' is no strategy, so
 * ETH/BTC keeps its built-in one.
 */
const FILE = {
  moon: {
    'BTC/USDT': { symbol: 'BTC/USDT', bottom: 7000, top: '70000', count: 400, grid_type: 'geometric' },
    'BTC/USD': { bottom: '8000', top: '80000', count: '300' },
    'ETH/BTC': 'none',
  },
};

beforeEach(() => {
  jest.useFakeTimers();
  installTestDependency();
});
afterEach(() => jest.useRealTimers());

const open = (symbol: string) => renderHook((pair: string) => useMoonStrategy(pair), { initialProps: symbol }).result;
/**
 * The async variant also lets promises settle between timers, so answers reach the hooks.
 */
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('a moon strategy is built in, and then as the file has it, which is kept', async () => {
  let isOnline = false;
  const server = new TestServer(() => (isOnline ? { body: FILE } : 'lost'));
  const [usdt, usd, ethBtc] = [open('BTC/USDT'), open('BTC/USD'), open('ETH/BTC')];
  await wait(1500);
  expect(usdt.current).toMatchObject({ bottom: '6000', use_mcoin_limit: '3000' });
  // Only the file knows the strategy of this pair: the file is asked for until it comes.
  expect(usd.current).toBeUndefined();
  isOnline = true;
  await wait(2000);
  // `toEqual` proves that the file's entry replaces the built-in one whole: a merge would leave
  // `use_mcoin_limit` at '3000'.
  expect(usdt.current).toEqual({ bottom: '7000', top: '70000', count: '400', grid_type: 'geometric' });
  expect(usd.current).toMatchObject({ bottom: '8000' });
  expect(ethBtc.current).toMatchObject({ bottom: '0.04' });
  expect(server.requests[0]?.headers.get('Cache-Control')).toBe('max-age=0');

  // BTC/USD has nothing built in, so offline its '8000' can only come from the kept copy.
  isOnline = false;
  const again = open('BTC/USD');
  await wait(1);
  expect(again.current).toMatchObject({ bottom: '8000' });
});

test('a pair without a moon strategy has none, rather than one to wait for', async () => {
  new TestServer(() => ({ body: FILE }));
  const none = open('SOL/USD');
  await wait(1);
  // Null means the file came without this pair; undefined would mean still waiting.
  expect(none.current).toBeNull();
  expect(await firstValueFrom(queryGridMoonStrategy('BTC/USD'))).toMatchObject({ count: '300' });
  await expect(firstValueFrom(queryGridMoonStrategy('SOL/USD'))).rejects.toMatchObject({
    serverMessage: 'not find data: SOL/USD',
  });
});
