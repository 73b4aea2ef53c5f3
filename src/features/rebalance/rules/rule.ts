import { USUAL_DRIFT, USUAL_INTERVAL } from '@/lib/bot-trading/rebalance/SRAdvancedSettingData';
import { SmartRebalanceMode } from '@/lib/trade/wireBotSettings';
import type { Rebalance } from '../rebalanceBot';

/** When a bot brings its coins back to their shares. */
export interface RebalanceRule {
  /** Absent: never. */
  mode?: SmartRebalanceMode;
  /** Seconds, or the fraction by which a share may drift. It outlives a look at "never". */
  param: string;
}

export const FIRST_RULE: RebalanceRule = { param: USUAL_INTERVAL };

/** A rule as it begins once its mode is chosen. */
export const ruleOfMode = (mode: SmartRebalanceMode | undefined, { param }: RebalanceRule): RebalanceRule => {
  if (!mode) return { param };
  return { mode, param: mode === SmartRebalanceMode.periodic ? USUAL_INTERVAL : USUAL_DRIFT };
};

/** The rule of a bot. The service names a mode for those too that never rebalance. */
export function ruleOfBot({ exchangeSROrder: bot }: Rebalance): RebalanceRule {
  const mode = (bot.rebalanceEnabled && bot.rebalanceTriggerType) || undefined;
  return { mode, param: bot.rebalanceParam || ruleOfMode(mode, FIRST_RULE).param };
}

/** As requests have it: they always name a mode. */
export const wireRule = ({ mode, param }: RebalanceRule) => ({
  rebalance_enabled: mode !== undefined,
  rebalance_trigger_type: mode ?? SmartRebalanceMode.periodic,
  rebalance_param: param,
});
