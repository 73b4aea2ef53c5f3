/*
 * Checks `savedPrice` for a stop-loss: the listed price wins over other entries, the sent one
 * fills a gap, and a removal gives undefined.
 */
import { savedPrice } from './stopPrices';

const both = [
  { type: 'stop-profit', price: '120000' },
  { type: 'stop-loss', price: '80000.5' },
];

it.each([
  ['the one that was changed, wherever it stands', both, '80000.5', 80000.5],
  ['what was sent, when the answer lacks it', both.slice(0, 1), '80000', 80000],
  ['what was sent, when there is no list', null, '80000', 80000],
  ['none, when it was taken away', both.slice(0, 1), null, undefined],
])('is %s', (_, items, sent, price) => expect(savedPrice(items, 'stop-loss', sent)).toBe(price));
