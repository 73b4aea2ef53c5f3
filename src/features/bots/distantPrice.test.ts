import { $st } from '@/lib/bot-trading/testing';
import { distantPrice } from './distantPrice';

test.each([
  ['50', 'USD', 77_000, 'price_below_current 50 USD 99.9%'],
  ['92400.5', 'USD', 77_000, 'price_above_current 92,400.5 USD 20%'],
  // A pair with BTC as quote coin, and the current price as a text.
  ['0.04', 'BTC', '0.0385', 'price_above_current 0.04 BTC 3.8%'],
  [5_000_000, 'USDT', 100, 'price_above_current 5,000,000 USDT 4,999,900%'],
  ['77050', 'USD', 77_000, '77,050 USD'],
  ['50', 'USD', undefined, '50 USD'],
  ['50', 'USD', '', '50 USD'],
  ['50', 'USD', 0, '50 USD'],
])('%s %s at a price of %s', (price, quote, latest, text) => {
  expect(distantPrice(price, quote, latest, $st)).toBe(text);
});
