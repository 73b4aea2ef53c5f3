import { ScrollView, StyleSheet, View } from 'react-native';
import { useApiKey } from '@/core/account/useAccount';
import { useAssetsOutsideBots, useBalanceTotalInfo } from '@/core/balances/balanceHooks';
import { useShowsBalances } from '@/core/balances/balanceSettings';
import { todayPnl, todayPnlPercent, useToday } from '@/core/balances/todayPnl';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { usePageFocused } from '@/core/PageFocusManager';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import { AssetHistoryView } from '@/features/wallet';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { BalancesPending } from '@/ui/loading/BalancesPending';
import { HIDDEN_AMOUNT } from '@/ui/text/hiddenAmount';
import { AssetRow } from '../parts/AssetRow';
import { CircleIcon } from '../parts/CircleIcon';
import { assetsIds } from '../testIds';
import { BalanceTypeOverview } from './BalanceTypeOverview';
import { Card, Fact } from './Card';
import { freeCoins, worthOf } from './freeCoins';
import { RunningBotView } from './RunningBotView';
import { useMoney } from './useMoney';

const styles = StyleSheet.create({
  content: { paddingTop: 6, paddingBottom: 24 },
  facts: { flexDirection: 'row', gap: 12 },
  empty: { paddingTop: 80 },
});

/** Card with the user's trading balance, today's profit, and the history of the total. */
function AssetBalanceView({ trade }: { trade: string }) {
  const $st = useStr();
  const money = useMoney();
  const isShown = useShowsBalances();
  const { totals, stat } = useToday(usePageFocused()) ?? {};
  // Profit of all accounts, like the history below: money that is staked or put into the fund leaves the trading
  // balance, but isn't lost.
  const profit = todayPnl('all', totals, stat);
  const written = money(profit, { sign: true });
  const start = stat?.totalInUSD;
  const percent = profit && start ? ` (${percentText(todayPnlPercent(profit, start), { sign: true })})` : '';
  const today = written === HIDDEN_AMOUNT ? written : written + percent;
  return (
    <Card title={$st('trade_account_assets')}>
      <View style={styles.facts}>
        <Fact label={$st('chart_marker_balance')} value={money(trade)} testID={assetsIds.trade} />
        <Fact isGain label={$st('assets_today')} value={today} testID={assetsIds.tradeToday} />
      </View>
      <AssetHistoryView isShown={isShown} />
    </Card>
  );
}

/** Card with the worth of the coins outside bots, which opens their list. */
function HoldingAssetView() {
  const $st = useStr();
  const money = useMoney();
  const rows = useAssetsOutsideBots();
  const worth = rows && SafeDecimal.sum(freeCoins(rows).map(worthOf));
  return (
    <Card title={$st('coin_account_assets')}>
      <AssetRow
        testID={assetsIds.free}
        icon={<CircleIcon name="coins" />}
        name={money(worth)}
        text={$st('assets_small_hidden')}
        figure=""
        onPress={() => navigate(MainRouterName.MyTradeFreeBalance)}
      />
    </Card>
  );
}

/** The user's trading in figures: the balance, the running bots and the coins outside them. */
export function AssetsPage() {
  const $st = useStr();
  const { showDepositWithdrawSheet } = useDepositWithdrawSheet('account');
  const totals = useBalanceTotalInfo(useApiKey(), usePageFocused());
  if (totals?.tradeTotalInUSD === undefined) return <BalancesPending height={320} />;
  const hasNothing = !new SafeDecimal(totals.tradeTotalInUSD).gt(0);
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <BalanceTypeOverview totals={totals} />
      {hasNothing ? (
        <ListEmptyView
          style={styles.empty}
          text={$st('assets_none')}
          buttonText={$st('balance_deposit_title')}
          onPress={() => showDepositWithdrawSheet()}
        />
      ) : (
        <>
          <AssetBalanceView trade={totals.tradeTotalInUSD} />
          <RunningBotView />
          <HoldingAssetView />
        </>
      )}
    </ScrollView>
  );
}
