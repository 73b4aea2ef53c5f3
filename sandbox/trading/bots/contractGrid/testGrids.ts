/*
 * Wraps a test account with helpers that drive grid bots through API requests. The type given at
 * the start is part of the paths, and `begin` creates a bot and returns further calls bound to its
 * id.
 */
import type { WireAdjustRecord } from '@/lib/trade/wireFuturesGrid';
import { ANN, ownerOfBots } from '../ownerOfBots';

const OLDER = '/strategy/v1.8/orders';
const NEWER = '/trading_bot_api/v1';

/** Request for a grid with 13 lines, each 1000 above the one before. */
export const GRID = {
  base: 'BTC.PERP',
  quote: 'USDT',
  top: '66000',
  bottom: '54000',
  row: 13,
  grid_type: 'arithmetic',
  trend: 'long',
  leverage: '5',
};

/** Test account with 20,000 USDT and calls for its grids on contracts. Bitcoin costs 60,000. */
export function ownerOfGrids(type: 'future_grid_v4' | 'future_hedge_grid') {
  // This price lies on the seventh of the 13 lines of `GRID`, 54,000 + 6 × 1000, with six lines on
  // either side.
  const owner = ownerOfBots({ BTC: '60000' });
  const { get, post, wait, hold } = owner;
  const list = async (status: string) => (await get(`${OLDER}/v2/?status=${status}`)).results;
  return {
    ...owner,
    /** Sends the check that a form makes before the bot exists. */
    ask: async (body: object) => (await post(`${NEWER}/${type}/check/`, body)).data,
    // Posts to the same path as `begin`, so a body that is accepted gives 0 and creates a bot.
    refusalOf: async (body: object) => (await post(`${OLDER}/${type}/`, body)).code,
    balance: async (coin = 'USDT') => {
      const { free } = (await get('/apis/wapi/v1/full_balance/')).trade.currencies[coin] ?? {};
      return Number(free ?? 0);
    },
    moveTo: (price: number) => hold('BTC', String(price)),
    begin: async (body: object) => {
      const { data, code, message } = await post(`${OLDER}/${type}/`, body);
      // Stops the test at the refusal, with its message, instead of later at a missing order id.
      if (code !== 0) throw new Error(message);
      await wait();
      const id: string = data.qv_order_id;
      // An empty name gives the path of the bot itself, which `record` and `data` read.
      const at = (name: string) => `${NEWER}/${type}/${id}/${name}`;
      return {
        id,
        record: async () => (await get(at(''))) as Record<string, unknown>,
        data: async () => (await get(at(''))).qv_order_data,
        read: (name: string) => get(at(name)),
        /** Answers refusals as well, instead of throwing them. */
        send: (name: string, sent: object = {}) => post(at(name), sent),
        // `asked` is spread last, so a test that has moved the price can replace the default
        // opening price.
        check: async (name: string, asked: object) => (await post(at(name), { open_price: '60000', ...asked })).data,
        changes: async (): Promise<WireAdjustRecord[]> => (await get(at('adjust_record_list/'))).results,
        close: async (wish: object = {}) => {
          // Both types are created under the older prefix, but `future_grid_v4` is cancelled under
          // the newer one.
          const service = type === 'future_grid_v4' ? NEWER : OLDER;
          const answer = await post(`${service}/${type}/${id}/cancel/`, wish);
          await wait();
          return answer;
        },
      };
    },
    running: () => list('running'),
  };
}

export const FUNDS = Number(ANN.balances.USDT);
