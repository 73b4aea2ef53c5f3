/*
 * Puts together the detail page of a recurring buy. It looks up the bot's coin, shares bot and
 * coin with the tabs through a context, and picks the tabs to show. The tabs take no props for
 * this data, so they have to be rendered inside that context.
 */
import { useMemo } from 'react';
import { type BotDetailProps, BotTabs, botTabOf } from '@/features/bots';
import { coinOf, type RecurringBuy, type RecurringCoin } from '../recurringBot';
import { HistoryPage } from './HistoryPage';
import { InterestPage } from './InterestPage';
import { ParametersPage } from './ParametersPage';
import { RecurringDetailContext } from './recurringDetail';
import { recurringDetailIds } from './testIds';

const tab = botTabOf(recurringDetailIds.tab);

/**
 * Kept apart from `TABS` because it is shown only for a bot with staking enabled.
 */
const INTEREST = tab('EnhancedAipStakingListPage', 'copy_bot_report_enhanced_aip_title', InterestPage);
const TABS = [
  tab('EnhancedAipHistoryPage', 'copy_enhance_aip_my_bot_times', HistoryPage),
  tab('EnhancedAipParams', 'grid_pro_detail_indicator_parameter', ParametersPage),
];

interface TabsProps {
  bot: RecurringBuy;
  coin: RecurringCoin;
  /**
   * Index of the tab to open first, counted in the list that is shown.
   */
  position: number;
}

function RecurringTabs({ bot, coin, position }: TabsProps) {
  // Keeps the same object until the bot or coin changes. A new object on each render would make
  // all readers of the context render again.
  const detail = useMemo(() => ({ bot, coin }), [bot, coin]);
  // The staking tab comes first and shifts the others: position 0 opens the rewards with staking,
  // but the history without it. A position beyond the list gives no initial name.
  const tabs = bot.exchangeEnhancedAipOrder.enableStaking ? [INTEREST, ...TABS] : TABS;
  return (
    <RecurringDetailContext value={detail}>
      <BotTabs tabs={tabs} initial={tabs[position]?.name} />
    </RecurringDetailContext>
  );
}

/** Page of a recurring buy, with tabs for its staking rewards, its buys and its settings. */
export default function EnhancedAipOrderDetail({ bot, position }: BotDetailProps<'enhanced_aip'>) {
  // Without a coin the page renders nothing, so the tabs can count on having one.
  const coin = coinOf(bot);
  return coin && <RecurringTabs bot={bot} coin={coin} position={position} />;
}
