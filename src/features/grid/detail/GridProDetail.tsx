/*
 * Shows one pair grid as three tabs for its orders, trades and parameters. The component takes a
 * bot that is already loaded, looks up the pair's symbol record, derives the grid's figures from
 * the bot, and puts these with `reload` in a context, so that the tabs can read them without
 * props.
 */
import { useMemo } from 'react';
import { type BotDetailProps, BotTabs, botTabOf } from '@/features/bots';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { gridFacts, type PairGridType } from '../pairGrid';
import { OrderDetailEnvContext } from './orderDetailEnv';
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

/** Page of a grid: its orders, its trades and its parameters. */
export default function GridProDetail({ bot, reload }: BotDetailProps<PairGridType>) {
  const symbolInfo = useSymbol(bot.base, bot.quote);
  // The value keeps its identity until one of the three inputs changes. A new object on each
  // render would make all readers of the context render again.
  const env = useMemo(() => ({ bot, grid: gridFacts(bot), symbolInfo, reload }), [bot, symbolInfo, reload]);
  return (
    <OrderDetailEnvContext value={env}>
      <BotTabs tabs={TABS} />
    </OrderDetailEnvContext>
  );
}
