/*
 * Checks the address and the sign-in header of `queryFirstOrderTime` against a test server, with
 * and without a type of bot.
 */
import { firstValueFrom } from 'rxjs';
import { TestServer } from '@/lib/common/testing';
import { queryFirstOrderTime } from './homeCopyTrades';
import { installTrader } from './testing';

it('asks for the first bot of all, or of a kind, with all of the user’s tokens', async () => {
  installTrader();
  const server = new TestServer(() => ({ body: { code: 0, data: { time: 5 } } }));
  expect(await firstValueFrom(queryFirstOrderTime('grid_v4'))).toEqual({ time: 5 });
  expect(server.urlOf()).toMatch(/kolTApi\/open_order_time\?.*qv_order_type=grid_v4$/);
  await firstValueFrom(queryFirstOrderTime());
  // A type that isn't given must vanish from the address, not be sent as an empty filter.
  expect(server.urlOf()).not.toContain('qv_order_type');
  expect(server.header('Authorization')).toBe('Bearer access|spot||trader');
});
