/*
 * Shows the overview of arbitrage bots in two tabs, one per margin type, or a sign-in prompt
 * without an API key. Both tabs share one scrolling body that loads the wallet and the profit line
 * of its type and passes them to the cards. The USDT tab adds cards on the shares per coin and
 * hooks their data into the same pull to refresh.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useApiKey } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import type { LiveData } from '@/core/useLive';
import { BotTabs } from '@/features/bots';
import { SignInPromptView } from '@/features/sign-in';
import type { ArbitrageOrderType } from '@/lib/trade/wireArbitrage';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshControl } from '@/ui/lists/RefreshControl';
import { ArbitrageFeeRateRankCard } from './ArbitrageFeeRateRankCard';
import { ArbitrageProfitCurveCard, SupportArbitrageProfitDay } from './ArbitrageProfitCurveCard';
import { ArbitrageWalletCard } from './ArbitrageWalletCard';
import { useArbitrageHistoryProfit, useArbitrageInvestment, useArbitrageWallet } from './arbitrageFigures';
import { RunningArbitragePieCard } from './RunningArbitragePieCard';
import { arbitrageOverviewIds } from './testIds';

const { fsa, cm_fsa } = ExchangeOrderType;

const styles = StyleSheet.create({
  content: { paddingBottom: 24 },
  prompt: { paddingTop: 60 },
});

interface BotsProps {
  /**
   * Decides which bots are queried and in which unit the cards show profit.
   */
  type: ArbitrageOrderType;
  /** Other data that is read again when the user pulls the page down. */
  others?: readonly LiveData<unknown>[];
  /**
   * Cards placed below the two that both types have.
   */
  children?: ReactNode;
}

/** Investment and profit of all bots of one type. */
function BotsOfType({ type, others = [], children }: BotsProps) {
  // The period lives here rather than in the chart card because the query below depends on it.
  // Each tab has its own, starting at 7 days.
  const [days, setDays] = useState<SupportArbitrageProfitDay>(SupportArbitrageProfitDay.day7);
  const wallet = useArbitrageWallet(type);
  const line = useArbitrageHistoryProfit(days, type);
  // Both the refresh and its spinner go through this list, so data left out of it is neither
  // reloaded nor waited for.
  const all = [wallet, line, ...others];
  // Starts all reloads side by side. The spinner stays until the last of them has finished.
  const refresh = () => {
    for (const { reload } of all) reload();
  };
  return (
    <ScrollView
      contentContainerStyle={styles.content}
      refreshControl={<RefreshControl refreshing={all.some(({ isReloading }) => isReloading)} onRefresh={refresh} />}
    >
      <ArbitrageWalletCard type={type} wallet={wallet} />
      <ArbitrageProfitCurveCard type={type} days={days} onChangeDays={setDays} line={line} />
      {children}
    </ScrollView>
  );
}

const CMFSAOverviewTab = () => <BotsOfType type={cm_fsa} />;

/**
 * One shared array, so that its identity holds between renders. A fresh [] each time would make
 * the rate card work out its bars again on every render.
 */
const NO_COINS: readonly string[] = [];

/**
 * The shares are loaded here, above both cards, since the rate card needs the coin list that comes
 * with them.
 */
function FSAOverviewTab() {
  const shares = useArbitrageInvestment();
  return (
    <BotsOfType type={fsa} others={[shares]}>
      <RunningArbitragePieCard shares={shares} />
      <ArbitrageFeeRateRankCard coins={shares.data?.investCoinList ?? NO_COINS} />
    </BotsOfType>
  );
}

/**
 * The components are defined at module level, so their identity is stable. Inline functions would
 * be new types on each render, and React would remount the tabs and lose the chosen period.
 */
const TABS = [
  {
    name: 'CM_FSA',
    title: 'fsa_coin_margined',
    testID: arbitrageOverviewIds.tab(cm_fsa),
    component: CMFSAOverviewTab,
  },
  { name: 'FSA', title: 'fsa_usdt_margined', testID: arbitrageOverviewIds.tab(fsa), component: FSAOverviewTab },
] as const;

/** Page with the investment and profit of all arbitrage bots of the user. */
export default function ArbitrageOverviewPage() {
  const $st = useStr();
  // The tabs mount only with a key, so none of their queries start for a user who is signed out.
  const apiKey = useApiKey();
  return (
    <TitledPage title={$st('fsa_overview')}>
      {apiKey ? (
        <BotTabs tabs={TABS} />
      ) : (
        <View style={styles.prompt}>
          <SignInPromptView imageScale={1.3} />
        </View>
      )}
    </TitledPage>
  );
}
