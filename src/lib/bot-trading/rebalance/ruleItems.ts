import type { MessageKey } from '@/locales/en';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { RebalanceRules } from '../../trade/api/rebalanceOperations';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import type { Translate } from '../../trade/serverErrors/serviceError';
import { SmartRebalanceMode } from '../../trade/wireBotSettings';

/** The rule of a running bot, as its pages show and offer it. */
export interface SRRuleItem {
  name: string;
  type: SmartRebalanceMode;
  /** Seconds, a fraction, or "none". */
  key: string;
}

export const NO_RULE = 'none';
const RECOMMENDED_INTERVAL = 300;

const UNITS: readonly (readonly [seconds: number, name: MessageKey])[] = [
  [86_400, 'strateg_Day'],
  [3600, 'strateg_Hour'],
  [60, 'strateg_Min'],
];

/** Any interval in the largest unit that measures it whole. */
function intervalWords(seconds: string, $st: Translate): { period: string; time: string } {
  const [unit, name] = UNITS.find(([each]) => new SafeDecimal(seconds).mod(each).isZero()) ?? [1, undefined];
  const count = new SafeDecimal(seconds).div(unit).toNumber();
  return { period: String(count), time: $st(name ?? 'grid_order_lasting_second', { count }) };
}

const percentOf = (fraction: string): string => `${SafeDecimal.mul(fraction, 100)}%`;

function intervalItem(key: string, $st: Translate): SRRuleItem {
  const name = $st('sr_rules_modify_by_time_interval', intervalWords(key, $st));
  const isRecommended = new SafeDecimal(key).eq(RECOMMENDED_INTERVAL);
  return {
    name: isRecommended ? `${name} (${$st('recommendation')})` : name,
    type: SmartRebalanceMode.periodic,
    key,
  };
}

const driftItem = (key: string, $st: Translate): SRRuleItem => ({
  name: $st('sr_rules_modify_by_percent_interval', { period: percentOf(key) }),
  type: SmartRebalanceMode.threshold,
  key,
});

const noRule = (type: SmartRebalanceMode, $st: Translate): SRRuleItem => ({
  name: $st('sr_rules_modify_by_time_interval_none'),
  type,
  key: NO_RULE,
});

/** Every rule has a text, also one that is nowhere offered. */
export function ruleItemOf({ exchangeSROrder: bot }: OrderOf<'SR'>, $st: Translate): SRRuleItem {
  const isPeriodic = bot.rebalanceTriggerType === SmartRebalanceMode.periodic;
  const type = isPeriodic ? SmartRebalanceMode.periodic : SmartRebalanceMode.threshold;
  if (!bot.rebalanceEnabled) return noRule(type, $st);
  if (!isPeriodic) return driftItem(bot.rebalanceParam ?? '', $st);
  return intervalItem(bot.rebalanceParam || String(bot.rebalanceInterval), $st);
}

/** What a running bot is offered in one tap. */
export const ruleItems = (type: SmartRebalanceMode, $st: Translate): SRRuleItem[] => [
  ...(type === SmartRebalanceMode.periodic
    ? ['300', '900', '3600', '14400'].map((key) => intervalItem(key, $st))
    : ['0.0025', '0.005', '0.0075', '0.01'].map((key) => driftItem(key, $st))),
  noRule(type, $st),
];

/** The request for a rule. */
export const rulesOfItem = ({ type, key }: SRRuleItem): RebalanceRules =>
  key === NO_RULE
    ? { rebalance_enabled: false }
    : { rebalance_enabled: true, rebalance_trigger_type: type, rebalance_param: key };

/** The rule above the records of a bot; nothing for one without a rule. */
export function ruleLine({ type, key }: SRRuleItem, $st: Translate): string | undefined {
  if (key === NO_RULE) return undefined;
  return type === SmartRebalanceMode.periodic
    ? $st('sr_trade_content_1', intervalWords(key, $st))
    : $st('sr_trade_content_2', { threshhold: percentOf(key) });
}
