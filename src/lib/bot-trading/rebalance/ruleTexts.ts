/*
 * Turns the rule fields of a rebalancing request into one line of text: no rule, momentum, a
 * percentage or an interval.
 */
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { SmartRebalanceMode } from '../../trade/wireBotSettings';
import type { SmartRebalanceRequest } from './SmartRebalanceProcessor';

/** Text for the rule of a new or changed bot, for its confirmation. */
export function rebalanceModeText(
  {
    rebalance_enabled,
    rebalance_param,
    rebalance_trigger_type,
  }: Pick<SmartRebalanceRequest, 'rebalance_enabled' | 'rebalance_param' | 'rebalance_trigger_type'>,
  $st: TextLookup,
): string {
  if (!rebalance_enabled || !rebalance_param) return $st('sr_rules_modify_by_time_interval_none');
  // Has to come before the arithmetic below, as the value of momentum can be JSON text and not a
  // number.
  if (rebalance_trigger_type === SmartRebalanceMode.momentum) return $st('sr_switch_momentum');
  if (rebalance_trigger_type !== SmartRebalanceMode.periodic) {
    const percent = percentText(SafeDecimal.mul(rebalance_param, 100));
    return $st('sr_enter_alert_trigger_threshold_desc', { percent });
  }
  const minutes = new SafeDecimal(rebalance_param).div(60);
  // Hours are the largest unit here: 900 gives 15 minutes, 3600 is the first to read as hours, and
  // 86400 gives 24 hours, not a day.
  const isShort = minutes.lt(60);
  const count = (isShort ? minutes : minutes.div(60)).toNumber();
  const value = `${count}${$st(isShort ? 'strateg_Min' : 'strateg_Hour', { count })}`;
  return $st('sr_rebalance_strategy_mode', { value });
}
