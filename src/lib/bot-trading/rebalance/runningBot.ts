import type { MessageKey } from '@/locales/en';
import { NumberCommonUtils } from '../../common/NumberCommonUtils';
import { SafeDecimal } from '../../common/SafeDecimal';
import type { PortfolioShare, RebalanceRules } from '../../trade/api/rebalanceOperations';
import { botData } from '../../trade/orderModel/botFacts';
import type { OrderOf } from '../../trade/orderModel/ExchangeOrder';
import type { ProfitFigures } from '../../trade/profit/orderProfit';
import { MartingaleParamPriceType } from '../../trade/vocabulary';
import { SmartRebalanceMode, SmartRebalanceSubType } from '../../trade/wireBotSettings';
import { SmartRebalanceMinInvestPerCoin } from './portfolio';

type Rebalance = OrderOf<'SR'>;

/** Money that each coin of a bot keeps when some is taken out, in the quote coin. */
const KEPT_PER_COIN = 100;

/** Value of a bot at the current prices; undefined while a price is missing. */
export const worthOf = ({ totalCost, totalProfit }: ProfitFigures): SafeDecimal | undefined =>
  totalProfit === undefined ? undefined : new SafeDecimal(totalCost).add(totalProfit);

const liveCoins = ({ originOrderData }: Rebalance) =>
  (botData(originOrderData).portfolio ?? []).filter(({ is_deleted }) => !is_deleted);

/** Number of coins that a bot of this value can hold; undefined while its value isn't known. */
export const coinCapacity = (figures: ProfitFigures): number | undefined =>
  worthOf(figures)?.divToInt(SmartRebalanceMinInvestPerCoin).toNumber();

/**
 * Smallest and largest sum that can be taken out of a bot without stopping it. The largest isn't known before the bot's
 * profit is.
 */
export function takeOutLimits(bot: Rebalance, figures: ProfitFigures): { least: string; most?: string } {
  const spare = worthOf(figures)?.sub(KEPT_PER_COIN * liveCoins(bot).length);
  return {
    least: bot.exchangeSROrder.subType === SmartRebalanceSubType.double_coins ? '5' : '20',
    most: spare && SafeDecimal.max(0, spare).toString(),
  };
}

const TRIGGER = ['condition', 'condition_direction'] as const;

/**
 * Tells which parts of an edited bot differ from the running one, and so must be sent. "0.50" is the same allocation as
 * "0.5".
 */
export function compareEditInfo(
  bot: Rebalance,
  portfolio: readonly PortfolioShare[],
  rules: RebalanceRules,
): { editCoin: boolean; editParam: boolean } {
  const coins = liveCoins(bot);
  const { rebalanceEnabled, rebalanceTriggerType, rebalanceParam, isConditionAndNotTriggered } = bot.exchangeSROrder;
  // The trigger prices of a bot that has begun no longer count.
  const facts = isConditionAndNotTriggered ? (['percent', ...TRIGGER] as const) : (['percent'] as const);
  const isSame = (share: PortfolioShare) =>
    coins.some(
      (coin) => coin.base === share.base && facts.every((fact) => new SafeDecimal(coin[fact]).eq(share[fact])),
    );
  const isSameRule = rules.rebalance_enabled
    ? rules.rebalance_trigger_type === rebalanceTriggerType &&
      // The app can't change the value of momentum, which is no number.
      (rebalanceTriggerType === SmartRebalanceMode.momentum ||
        new SafeDecimal(rules.rebalance_param).eq(rebalanceParam))
    : true;
  return {
    editCoin: coins.length !== portfolio.length || !portfolio.every(isSame),
    editParam: rules.rebalance_enabled !== Boolean(rebalanceEnabled) || !isSameRule,
  };
}

const DECIMAL = /^-?(\d+\.?\d*|\.\d+)$/;

/**
 * Error text for a typed stop percentage at this profit, in percent. A stop on the wrong side of the profit ends the
 * bot at once: check again with each new profit, and confirm nothing before there is one. An empty text removes the
 * stop.
 */
export function stopPercentError(
  type: MartingaleParamPriceType,
  text: string,
  profitPercent: number | undefined,
): [key: MessageKey, values?: Record<string, string>] | undefined {
  if (text === '') return undefined;
  if (!DECIMAL.test(text)) return ['modify_price_not_number'];
  const isProfit = type === MartingaleParamPriceType.takeProfitPercentage;
  if (!isProfit && new SafeDecimal(text).lte(-100)) return ['modify_stop_loss_min_error'];
  if (profitPercent === undefined) return undefined;
  const profit = NumberCommonUtils.formatterDecimal(profitPercent, 1);
  const bound = isProfit ? SafeDecimal.max(0, profit) : profit;
  const percent = `${bound}%`;
  if (isProfit) return bound.gte(text) ? ['modify_stop_profit_max_error', { percent }] : undefined;
  return bound.lte(text) ? ['modify_stop_loss_max_error', { percent }] : undefined;
}
