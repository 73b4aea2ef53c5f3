/*
 * Opens a pair grid from route parameters and shows it as three tabs. `BotPage` gets the id, the
 * type and the order that the route may already carry, and hands a bot with a `reload` function to
 * its child function. `GridTabs` then derives the shared data from that bot and provides it to the
 * tabs through the context.
 */
import { useMemo } from 'react';
import { useRouteParams } from '@/core/navigation/hooks';
import { BotPage, BotTabs, botTabOf } from '@/features/bots';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { gridMore } from '../gridMore';
import { gridFacts, isPairGrid, type PairGrid } from '../pairGrid';
import { type OrderDetailEnv, OrderDetailEnvContext } from './orderDetailEnv';
import { GridProParamPage } from './params/GridProParamPage';
import { GridProPlacedPage } from './placed/GridProPlacedPage';
import { GridProDetailRouterName } from './routes';
import { gridDetailIds } from './testIds';
import { GridProTransactionPage } from './transactions/GridProTransactionPage';

const { placed, transaction, parameter } = GridProDetailRouterName;

const tab = botTabOf(gridDetailIds.tab);

const TABS = [
  tab(placed, 'grid_pro_detail_indicator_placed', GridProPlacedPage),
  tab(transaction, 'grid_pro_detail_indicator_transaction', GridProTransactionPage),
  tab(parameter, 'grid_pro_detail_indicator_parameter', GridProParamPage),
];

type TabsProps = Pick<OrderDetailEnv, 'fromCopyTrade' | 'reload'> & { bot: PairGrid };

/**
 * A component of its own, because its hooks need a bot, which is there only once `BotPage` calls
 * its child function.
 */
function GridTabs({ bot, fromCopyTrade, reload }: TabsProps) {
  const symbolInfo = useSymbol(bot.base, bot.quote);
  const env = useMemo(
    () => ({ bot, grid: gridFacts(bot), symbolInfo, fromCopyTrade, reload }),
    [bot, symbolInfo, fromCopyTrade, reload],
  );
  return (
    <OrderDetailEnvContext value={env}>
      <BotTabs tabs={TABS} />
    </OrderDetailEnvContext>
  );
}

/** A grid from inside, as it works: its orders, its trades and its parameters. */
export default function GridProDetailScreen() {
  // A route that names no order type is read as a gridV4 order. A grid opened from copy trading
  // also loses its `more` menu below.
  const {
    orderId = '',
    orderType = ExchangeOrderType.gridV4,
    orderInfo,
    fromCopyTrade = false,
  } = useRouteParams<'gridProDetail'>();
  return (
    <BotPage
      name={{ orderId, orderType }}
      known={orderInfo}
      isOfKind={isPairGrid}
      more={fromCopyTrade ? undefined : gridMore}
      moreId={gridDetailIds.more}
    >
      {(bot, reload) => <GridTabs {...{ bot, fromCopyTrade, reload }} />}
    </BotPage>
  );
}
