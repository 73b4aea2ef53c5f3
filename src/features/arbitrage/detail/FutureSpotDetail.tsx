/*
 * Shows a bot that the caller already has in two tabs, income and settings. The bot travels
 * through a context, because the tabs are listed once at module level and get no bot as a prop.
 */
import { type BotDetailProps, BotTabs, botTabOf } from '@/features/bots';
import { isUsdtMargined } from '../arbitrageBot';
import { FutureSpotDetailPageContext, useFutureSpotDetailPageContext } from './detailContext';
import { FSAOrderIncome } from './income/FSAOrderIncome';
import { CMFSAProfitSettleView } from './params/CMFSAProfitSettleView';
import { FSAParamsView } from './params/FSAParamsView';
import { arbitrageDetailIds } from './testIds';

function FSAOrderParamsTab() {
  const bot = useFutureSpotDetailPageContext();
  // The two margin types have different settings views, and this check also narrows the bot's type
  // for each.
  return isUsdtMargined(bot) ? <FSAParamsView bot={bot} /> : <CMFSAProfitSettleView bot={bot} />;
}

const tab = botTabOf(arbitrageDetailIds.tab);

const TABS = [
  tab('FSAOrderTransactionList', 'fsa_order_detail_income', FSAOrderIncome),
  tab('FSAOrderParams', 'fsa_order_detail_params', FSAOrderParamsTab),
];

/** Page of an arbitrage bot, with tabs for its income and its settings. */
export default function FutureSpotDetail({ bot }: BotDetailProps<'fsa' | 'cm_fsa'>) {
  // The provider has to enclose the tabs, since their context hook throws without a bot.
  return (
    <FutureSpotDetailPageContext value={bot}>
      <BotTabs tabs={TABS} />
    </FutureSpotDetailPageContext>
  );
}
