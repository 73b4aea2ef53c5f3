import { useRouteParams } from '@/core/navigation/hooks';
import { BotPage, BotTabs, botTabOf } from '@/features/bots';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { type ArbitrageBot, isUsdtMargined } from '../arbitrageBot';
import { arbitrageMore } from '../arbitrageMore';
import { FutureSpotDetailPageContext, useFutureSpotDetailPageContext } from './detailContext';
import { FSAOrderIncome } from './income/FSAOrderIncome';
import { CMFSAProfitSettleView } from './params/CMFSAProfitSettleView';
import { FSAParamsView } from './params/FSAParamsView';
import { arbitrageDetailIds } from './testIds';

const { fsa, cm_fsa } = ExchangeOrderType;

const isArbitrage = (order: ExchangeOrder | undefined): order is ArbitrageBot =>
  order?.orderType === fsa || order?.orderType === cm_fsa;

function FSAOrderParamsTab() {
  const bot = useFutureSpotDetailPageContext();
  return isUsdtMargined(bot) ? <FSAParamsView bot={bot} /> : <CMFSAProfitSettleView bot={bot} />;
}

const tab = botTabOf(arbitrageDetailIds.tab);

const TABS = [
  tab('FSAOrderTransactionList', 'fsa_order_detail_income', FSAOrderIncome),
  tab('FSAOrderParams', 'fsa_order_detail_params', FSAOrderParamsTab),
];

/** An arbitrage bot from inside: what it was paid, and its parameters. */
export default function FutureSpotDetailPage() {
  const { orderId = '', orderType = fsa, orderInfo } = useRouteParams<'FSAOrderDetail'>();
  return (
    <BotPage
      name={{ orderId, orderType }}
      known={orderInfo}
      isOfKind={isArbitrage}
      more={arbitrageMore}
      moreId={arbitrageDetailIds.more}
    >
      {(bot) => (
        <FutureSpotDetailPageContext value={bot}>
          <BotTabs tabs={TABS} />
        </FutureSpotDetailPageContext>
      )}
    </BotPage>
  );
}
