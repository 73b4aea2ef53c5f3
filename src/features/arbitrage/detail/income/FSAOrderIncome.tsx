/*
 * Lists the payments of the bot on the page, with a switch between annualized figures and profit
 * above them. Pages read from the trade API and news of the bot are merged into one list of
 * records, which is then turned into display rows according to the chosen figure. The list
 * component receives the paging state together with those rows.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useNewsOfBot } from '@/core/orders/liveOrderHooks';
import type { ListSource } from '@/lib/common/listSource';
import { useTokenPages } from '@/lib/common/useTokenPages';
import type { OrderIncome } from '@/lib/trade/api/arbitrage';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import type { ArbitrageBot } from '../../arbitrageBot';
import { useFutureSpotDetailPageContext } from '../detailContext';
import { chooseProfitDisplay, ProfitDisplayType, useProfitDisplay } from '../profitDisplay';
import { arbitrageDetailIds } from '../testIds';
import { IncomeRowItem } from './IncomeRowItem';
import type { IncomeRow } from './incomeRows';
import { useFSAIncomeDataSource } from './useFSAIncomeDataSource';

const styles = StyleSheet.create({
  page: { flex: 1 },
  choice: { marginTop: 12, marginBottom: 4, marginHorizontal: 12 },
});

/**
 * One shared array, so the list sees the same empty value on each render.
 */
const NONE: readonly never[] = [];
const keyOf = ({ key }: IncomeRow) => key;
const renderRow = ({ item }: { item: IncomeRow }) => <IncomeRowItem item={item} />;
/**
 * Records without an id are told apart by type, time, coin and amount. Two of them that agree in
 * all four count as the same payment.
 */
const idOf = ({ incomeId, income_type, timestamp, coin, amount }: OrderIncome) =>
  incomeId || [income_type, timestamp, coin, amount].join(' ');

/** Payments that the bot got or made, newest first. New ones join the list while the page is open. */
function useIncomes(bot: ArbitrageBot, display: ProfitDisplayType): ListSource<IncomeRow> {
  const api = useTradeAPI();
  // Only these two fields go into `read`, so a newer record of the same bot doesn't create a new
  // function.
  const { id, orderType } = bot;
  const read = useCallback(
    (pageToken?: string) => api.fetchOrderIncomes(id, orderType, pageToken),
    [api, id, orderType],
  );
  const news = useNewsOfBot(id);
  // `idOf` is handed over with both sources, so that a payment found in a page and in the news can
  // be recognized as one.
  const pages = useTokenPages({ read, idOf, news });
  // Rows are derived from the merged records, so switching the display needs no new request.
  const rows = useFSAIncomeDataSource(bot, pages.list, display);
  // If the list couldn't be read, the next funding fee must not be its only row.
  return { ...pages, list: pages.isError && pages.list.length === 0 ? NONE : rows };
}

/**
 * The choice isn't reported to the parent. It is stored by `chooseProfitDisplay` and comes back
 * through `useProfitDisplay` as a new `display`.
 */
function DisplayChoice({ display }: { display: ProfitDisplayType }) {
  const $st = useStr();
  const { enumAnnualized, enumProfit } = ProfitDisplayType;
  return (
    <SwitchTabBar
      useAnim
      height={36}
      leftTitle={$st('fsa_income_display_annualized')}
      rightTitle={$st('fsa_income_display_profit')}
      value={display === enumAnnualized ? SwitchTabItem.left : SwitchTabItem.right}
      onSelected={(side) => chooseProfitDisplay(side === SwitchTabItem.left ? enumAnnualized : enumProfit)}
      style={styles.choice}
    />
  );
}

export function FSAOrderIncome() {
  const bot = useFutureSpotDetailPageContext();
  const display = useProfitDisplay();
  const incomes = useIncomes(bot, display);
  return (
    <View testID={arbitrageDetailIds.incomes} style={styles.page}>
      <CommonRefreshList
        {...incomes}
        keyExtractor={keyOf}
        renderItem={renderRow}
        ItemSeparatorComponent={null}
        ListHeaderComponent={<DisplayChoice display={display} />}
      />
    </View>
  );
}
