import { USUAL_DRIFT, USUAL_INTERVAL } from '@/lib/bot-trading/rebalance/SRAdvancedSettingData';
import { SmartRebalanceMode } from '@/lib/trade/wireBotSettings';
import type { Rebalance } from '../rebalanceBot';

/** When a bot brings its coins back to their target shares. */
export interface RebalanceRule {
  /** What starts a rebalancing. Absent if the bot never rebalances by itself. */
  mode?: SmartRebalanceMode;
  /**
   * Time between two checks in seconds, or the fraction by which a share may drift. Kept while the user looks at
   * "never".
   */
  param: string;
}

export const FIRST_RULE: RebalanceRule = { param: USUAL_INTERVAL };

/** The rule that a mode begins with once the user chooses it. */
export const ruleOfMode = (mode: SmartRebalanceMode | undefined, { param }: RebalanceRule): RebalanceRule => {
  if (!mode) return { param };
  return { mode, param: mode === SmartRebalanceMode.periodic ? USUAL_INTERVAL : USUAL_DRIFT };
};

/** The rule of a bot. The service also names a mode for bots that never rebalance. */
export function ruleOfBot({ exchangeSROrder: bot }: Rebalance): RebalanceRule {
  const mode = (bot.rebalanceEnabled && bot.rebalanceTriggerType) || undefined;
  return { mode, param: bot.rebalanceParam || ruleOfMode(mode, FIRST_RULE).param };
}

/** The rule in the form that requests have: they always name a mode. */
export const wireRule = ({ mode, param }: RebalanceRule) => ({
  rebalance_enabled: mode !== undefined,
  rebalance_trigger_type: mode ?? SmartRebalanceMode.periodic,
  rebalance_param: param,
});
