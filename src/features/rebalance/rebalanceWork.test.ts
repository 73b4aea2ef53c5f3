/*
 * Checks the text and progress of the overlay for combinations of order status and inner step. A
 * case is written into the sample bot, turned into an order and given to rebalanceWork with a fake
 * translator.
 */
import type { Translate } from '@/core/i18n/translate';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { orderOf } from '@/lib/trade/profit/testing';
import type { OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import type { Rebalance } from './rebalanceBot';
import { rebalanceWork } from './rebalanceWork';

/**
 * Writes the key followed by its values, so a test sees both: the key
 * `sr_cancel_status_open_content_1` with coins "BTC, ETH" and count 4 gives
 * "sr_cancel_status_open_content_1 BTC, ETH 4".
 */
const $st = ((key: string, values: object = {}) => [key, ...Object.values(values)].join(' ')) as Translate;

/**
 * Five equal shares, but the expected count is 4, as USDT is the quote coin and isn't traded.
 */
const FIVE = {
  qv_order_sub_type: 'multi_coins',
  portfolio: ['BTC', 'ETH', 'SOL', 'LTC', 'USDT'].map((base) => ({ base, percent: '0.2' })),
};

// In the case of two coins, the untranslated key for "and" stands directly between the amounts,
// hence the missing spaces. Where no overlay is expected, text and progress are both undefined.
test.each([
  ['open', 'prepare', {}, 'grid_work_lock', 0.25],
  ['open', 'open_position', {}, 'sr_cancel_status_open_content 0.008 BTCsr_cancel_content_and0.2 ETH', 0.75],
  ['open', 'open_position', FIVE, 'sr_cancel_status_open_content_1 BTC, ETH 4', 0.75],
  ['open', 'running', {}, undefined, undefined],
  [
    'canceling',
    'close_position',
    { ...FIVE, convert_into_earn_coin: true },
    'sr_cancel_status_close_content_1 BTC, ETH 4',
    0.75,
  ],
  ['canceling', 'close_position', {}, 'grid_work_return', 0.66],
  ['canceling', 'unlock_currency', {}, 'grid_work_return', 0.99],
  ['canceled', 'canceled', {}, undefined, undefined],
])('a bot that is "%s" and at "%s" shows how far it is', (status, step, data, text, progress) => {
  const bot = orderOf(
    changedBot(SERVER_BOTS.SR, { ...data, status: step }, { status: status as OrderExternalStatus }),
  ) as Rebalance;
  const work = rebalanceWork(bot, $st);
  expect([work?.text, work?.progress]).toEqual([text, progress]);
});
