import type { MessageKey } from '@/locales/en';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { RebalanceRules } from '../../trade/api/rebalanceOperations';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import type { TextLookup } from '../../trade/serverErrors/serviceError';
import { SmartRebalanceMode } from '../../trade/wireBotSettings';

/** A rule of a running bot, as its pages show and offer it. */
export interface SRRuleItem {
  name: string;
  type: SmartRebalanceMode;
  /** Seconds, a fraction, "none", or for momentum the service's own text. */
  key: string;
}

const NO_RULE = 'none';
const RECOMMENDED_INTERVAL = '300';

const UNITS: readonly (readonly [seconds: number, name: MessageKey])[] = [
  [86_400, 'strateg_Day'],
  [3600, 'strateg_Hour'],
  [60, 'strateg_Min'],
];

/** An interval in the largest unit that measures it whole. */
function intervalWords(seconds: string, $st: TextLookup): { period: string; time: string } {
  const [unit, name] = UNITS.find(([each]) => new SafeDecimal(seconds).mod(each).isZero()) ?? [1, undefined];
  const count = new SafeDecimal(seconds).div(unit).toNumber();
  return { period: String(count), time: $st(name ?? 'grid_order_lasting_second', { count }) };
}

const percentOf = (fraction: string): string => `${SafeDecimal.mul(fraction, 100)}%`;

type Rule = Pick<SRRuleItem, 'type' | 'key'>;

function nameOf({ type, key }: Rule, $st: TextLookup): string {
  if (key === NO_RULE) return $st('sr_rules_modify_by_time_interval_none');
  if (type === SmartRebalanceMode.momentum) return $st('sr_switch_momentum');
  return type === SmartRebalanceMode.periodic
    ? $st('sr_rules_modify_by_time_interval', intervalWords(key, $st))
    : $st('sr_rules_modify_by_percent_interval', { period: percentOf(key) });
}

function itemOf(rule: Rule, $st: TextLookup): SRRuleItem {
  const isRecommended = rule.type === SmartRebalanceMode.periodic && rule.key === RECOMMENDED_INTERVAL;
  const name = nameOf(rule, $st);
  return { ...rule, name: isRecommended ? `${name} (${$st('recommendation')})` : name };
}

function ruleOf({ exchangeSROrder: bot }: OrderOf<'SR'>): Rule {
  const { periodic, threshold } = SmartRebalanceMode;
  const type = bot.rebalanceTriggerType ?? threshold;
  if (!bot.rebalanceEnabled) return { type, key: NO_RULE };
  return { type, key: bot.rebalanceParam || (type === periodic ? String(bot.rebalanceInterval) : '') };
}

/** Rule of a running bot with its text, also for a rule that is never offered. */
export const ruleItemOf = (bot: OrderOf<'SR'>, $st: TextLookup): SRRuleItem => itemOf(ruleOf(bot), $st);

/** Text of a running bot's rule, without a mark for the suggested one. */
export const ruleNameOf = (bot: OrderOf<'SR'>, $st: TextLookup): string => nameOf(ruleOf(bot), $st);

/** Rules that a running bot is offered in one tap. */
export const ruleItems = (type: SmartRebalanceMode, $st: TextLookup): SRRuleItem[] =>
  [
    ...(type === SmartRebalanceMode.periodic
      ? [RECOMMENDED_INTERVAL, '900', '3600', '14400']
      : ['0.0025', '0.005', '0.0075', '0.01']),
    NO_RULE,
  ].map((key) => itemOf({ type, key }, $st));

/** Request that sets a rule. */
export const rulesOfItem = ({ type, key }: SRRuleItem): RebalanceRules =>
  key === NO_RULE
    ? { rebalance_enabled: false }
    : { rebalance_enabled: true, rebalance_trigger_type: type, rebalance_param: key };

/** Line about the rule above the records of a bot; undefined for a bot without a rule, and for momentum. */
export function ruleLine({ type, key }: SRRuleItem, $st: TextLookup): string | undefined {
  if (key === NO_RULE || type === SmartRebalanceMode.momentum) return undefined;
  return type === SmartRebalanceMode.periodic
    ? $st('sr_trade_content_1', intervalWords(key, $st))
    : $st('sr_trade_content_2', { threshhold: percentOf(key) });
}
