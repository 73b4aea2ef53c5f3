/*
 * Builds the page of one martingale and supplies its three tabs with shared data. The page looks
 * up the coin first and shows nothing without one. `MartingaleTabs` then adds the symbol and the
 * description of the signal, and puts them with the bot and the coin into
 * `MartingaleDetailContext`. The tabs read them through `useMartingaleDetail`, which throws
 * outside this provider.
 */
import { useMemo } from 'react';
import { useTradeAPI } from '@/core/market/providerHooks';
import { type BotDetailProps, BotTabs, botTabOf } from '@/features/bots';
import type { MartingaleCoin } from '@/lib/bot-trading/martingale/round';
import { useLatest } from '@/lib/common/streamHooks';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { WireStartSignal } from '@/lib/trade/wireAdvice';
import { StartSignal } from '@/lib/trade/wireMartingale';
import { coinOf, type Martingale } from '../martingaleBot';
import { querySingleSignalItem } from '../signals/signalList';
import { MartingaleDetailContext } from './martingaleDetail';
import { ParametersPage } from './params/ParametersPage';
import { CurrentRoundPage } from './round/CurrentRoundPage';
import { RoundsPage } from './rounds/RoundsPage';
import { MartingaleTab } from './routes';
import { martingaleDetailIds } from './testIds';

const { MTGOpenOrders, MTGRecords, MTGParameters } = MartingaleTab;

const tab = botTabOf(martingaleDetailIds.tab);

const TABS = [
  tab(MTGOpenOrders, 'grid_pro_detail_indicator_placed', CurrentRoundPage),
  tab(MTGRecords, 'mtg_rounds_title', RoundsPage),
  tab(MTGParameters, 'grid_pro_detail_indicator_parameter', ParametersPage),
];

/** The service's description of the indicator that the bot waits for. */
function useSignal({ base, signal_type: type }: MartingaleCoin, quote: string): WireStartSignal | undefined {
  const api = useTradeAPI();
  // A bot that starts at once, after a while or without a signal type has no indicator to
  // describe, so nothing is asked for it.
  const isIndicator = !!type && type !== StartSignal.atOnce && type !== StartSignal.afterAWhile;
  // Without the memo, each render would call `querySingleSignalItem` again.
  const answer = useMemo(
    () => (isIndicator ? querySingleSignalItem(api, base, quote, type) : undefined),
    [api, isIndicator, base, quote, type],
  );
  return useLatest(answer, `${base}/${quote} ${type}`);
}

function MartingaleTabs({ bot, coin }: { bot: Martingale; coin: MartingaleCoin }) {
  const symbolInfo = useSymbol(coin.base, bot.quote);
  const signal = useSignal(coin, bot.quote);
  // The context value keeps its identity until one of its four parts changes, so a mere render
  // here doesn't make the tabs render again.
  const detail = useMemo(() => ({ bot, coin, symbolInfo, signal }), [bot, coin, symbolInfo, signal]);
  return (
    <MartingaleDetailContext value={detail}>
      <BotTabs tabs={TABS} />
    </MartingaleDetailContext>
  );
}

/** Page of a martingale: its current round, all its rounds, and its parameters. */
export default function MTGDetail({ bot }: BotDetailProps<'martingale'>) {
  const coin = coinOf(bot);
  return coin && <MartingaleTabs bot={bot} coin={coin} />;
}
