/*
 * Checks which text deedText picks for an action, a bot type and an amount, using a translator
 * that shows the key and the amount.
 */
import type { Translate } from '@/core/i18n/translate';
import { $st } from '@/lib/bot-trading/testing';
import { deedText } from './deedText';

const usdt = { investment_amount: '1500', investment_token: 'USDT' };

// The amount of 1500 lies between the two thresholds, so one row stays ordinary and one becomes
// large. The last row has no amount and reads "--".
test.each([
  [{ action: 'invest_in', ...usdt }, 'copy_bot_action_invest_in 1,500 USDT'],
  [{ action: 'invest_in', ...usdt, large_amount_threshold: '2000' }, 'copy_bot_action_invest_in 1,500 USDT'],
  [{ action: 'invest_in', ...usdt, large_amount_threshold: '1000' }, 'copy_enhance_aip_large_amount_invest 1,500 USDT'],
  [{ action: 'close', type: 'enhanced_aip', ...usdt }, 'copy_bot_action_close_enhanced_aip 1,500 USDT'],
  [{ action: 'close', type: 'grid_v4', ...usdt }, 'copy_bot_action_close 1,500 USDT'],
  [{ action: 'terminate', type: 'enhanced_aip' }, 'copy_bot_action_terminate --'],
] as const)('%j reads "%s"', (told, text) => {
  expect(deedText(told, $st as Translate)).toBe(text);
});
