/*
 * Opens an arbitrage bot from route parameters and shows its income and parameters in two tabs.
 * `BotPage` is given the bot's id and type plus any record that came with the route, and it calls
 * the child function with the bot. That bot goes into a context, from which each tab reads it.
 */
import { useRouteParams } from '@/core/navigation/hooks';
import { BotPage, BotTabs, botTabOf } from '@/features/bots';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { isArbitrage, isUsdtMargined } from '../arbitrageBot';
import { arbitrageMore } from '../arbitrageMore';
import { FutureSpotDetailPageContext, useFutureSpotDetailPageContext } from './detailContext';
import { FSAOrderIncome } from './income/FSAOrderIncome';
import { CMFSAProfitSettleView } from './params/CMFSAProfitSettleView';
import { FSAParamsView } from './params/FSAParamsView';
import { arbitrageDetailIds } from './testIds';

function FSAOrderParamsTab() {
  const bot = useFutureSpotDetailPageContext();
  // Chooses the view by margin type; the check narrows the bot's type for both branches.
  return isUsdtMargined(bot) ? <FSAParamsView bot={bot} /> : <CMFSAProfitSettleView bot={bot} />;
}

const tab = botTabOf(arbitrageDetailIds.tab);

const TABS = [
  tab('FSAOrderTransactionList', 'fsa_order_detail_income', FSAOrderIncome),
  tab('FSAOrderParams', 'fsa_order_detail_params', FSAOrderParamsTab),
];

/** An arbitrage bot from inside: what it was paid, and its parameters. */
export default function FutureSpotDetailPage() {
  // The order type falls back to the USDT-margined kind if the route names none. `orderInfo` may
  // be absent.
  const { orderId = '', orderType = ExchangeOrderType.fsa, orderInfo } = useRouteParams<'FSAOrderDetail'>();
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
