/*
 * Checks which operations a portfolio offers in four situations: two coins, many coins, waiting
 * for a price, and being stopped. A case changes the sample bot's data or record, converts it as
 * the app would, and compares the operation types.
 */
import type { Desk } from '@/features/bots';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import type { WireBotRecord } from '@/lib/trade/wireRecords';
import { isRebalance } from './rebalanceBot';
import { rebalanceMore } from './rebalanceMore';

/**
 * A coin with a condition makes the portfolio wait, which removes everything but the stop
 * operation.
 */
const WAITING = { portfolio: [{ base: 'BTC', percent: '1', condition: '50000', condition_direction: '-1' }] };

test.each<[string, string, object, Partial<WireBotRecord>]>([
  ['of two coins', 'stop addPosition reducePosition rename note', {}, {}],
  [
    'of many coins',
    'stop addPosition reducePosition changeCoins rename note',
    { qv_order_sub_type: 'multi_coins' },
    {},
  ],
  ['that waits for its price', 'stop', WAITING, {}],
  ['that is being stopped', 'note', {}, { status: OrderExternalStatus.canceling }],
])('a portfolio %s offers: %s', (_, operations, data, record) => {
  const bot = convertToExchangeOrder(changedBot(SERVER_BOTS.SR, data, record));
  // Also narrows the type, which rebalanceMore requires.
  if (!isRebalance(bot)) throw new Error('no portfolio');
  // Joining the types into one text checks their order as well as the set. No operation is run, so
  // an empty desk is enough.
  expect(
    rebalanceMore(bot, {} as Desk)
      .map(({ type }) => type)
      .join(' '),
  ).toBe(operations);
});
