/*
 * Checks the title and value for each kind of change, with a translator that returns the key and
 * its values instead of real words.
 */
import type { Translate } from '@/core/i18n/translate';
import { adjustmentTexts } from './adjustmentTexts';

const $st = ((key: string, values?: object) => [key, ...Object.values(values ?? {})].join(' ')) as Translate;

// 14,400 seconds read as 4 hours, while 7200 have no text and give an empty value. A limit of
// '0.00' counts as removed, and a record without a change gives two empty texts.
test.each([
  [{ interval: 14_400 }, 'recurring_new_period', 'order_detail_period_hour 4'],
  [{ interval: 7200 }, 'recurring_new_period', ''],
  [{ per_volume: '50.00' }, 'recurring_new_amount', '50 USD'],
  [{ price_limit: '70000' }, 'order_detail_change_price_limit', '70,000 USD'],
  [{ price_limit: '0.12345' }, 'order_detail_change_price_limit', '0.12345 USD'],
  [{ price_limit: '0.00' }, 'order_detail_change_price_limit', 'order_detail_change_price_limit_cancel'],
  [{}, '', ''],
])('the change %j reads well', (change, title, value) => {
  expect(adjustmentTexts({ create_time: 1, ...change }, 'USD', $st)).toEqual([title, value]);
});
