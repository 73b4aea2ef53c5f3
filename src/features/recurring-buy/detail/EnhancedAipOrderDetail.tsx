import { useMemo } from 'react';
import { useRouteParams } from '@/core/navigation/hooks';
import { BotPage, BotTabs, botTabOf } from '@/features/bots';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { recurringMore } from '../operations/recurringMore';
import { coinOf, isRecurringBuy, type RecurringBuy, type RecurringCoin } from '../recurringBot';
import { HistoryPage } from './HistoryPage';
import { InterestPage } from './InterestPage';
import { ParametersPage } from './ParametersPage';
import { RecurringDetailContext } from './recurringDetail';
import { recurringDetailIds } from './testIds';

const tab = botTabOf(recurringDetailIds.tab);

const INTEREST = tab('EnhancedAipStakingListPage', 'copy_bot_report_enhanced_aip_title', InterestPage);
const TABS = [
  tab('EnhancedAipHistoryPage', 'copy_enhance_aip_my_bot_times', HistoryPage),
  tab('EnhancedAipParams', 'grid_pro_detail_indicator_parameter', ParametersPage),
];

interface TabsProps {
  bot: RecurringBuy;
  coin: RecurringCoin;
  position: number;
}

function RecurringTabs({ bot, coin, position }: TabsProps) {
  const detail = useMemo(() => ({ bot, coin }), [bot, coin]);
  const tabs = bot.exchangeEnhancedAipOrder.enableStaking ? [INTEREST, ...TABS] : TABS;
  return (
    <RecurringDetailContext value={detail}>
      <BotTabs tabs={tabs} initial={tabs[position]?.name} />
    </RecurringDetailContext>
  );
}

/** A recurring buy from inside: what its coins earn, every buy, and what it was set up with. */
export default function EnhancedAipOrderDetail() {
  const params = useRouteParams<'EnhancedAipOrderDetail'>();
  const { qv_order_id: orderId = '', qv_order_type: orderType = ExchangeOrderType.enhanced_aip } = params;
  return (
    <BotPage
      name={{ orderId, orderType }}
      known={params.orderInfo}
      isOfKind={isRecurringBuy}
      more={recurringMore}
      moreId={recurringDetailIds.more}
    >
      {(bot) => {
        const coin = coinOf(bot);
        return coin && <RecurringTabs bot={bot} coin={coin} position={params.defaultIndex ?? 0} />;
      }}
    </BotPage>
  );
}
