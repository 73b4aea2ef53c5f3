/*
 * Shows the products of one group in tabs by the day they end, each tab with a chart of its chosen
 * product. Products starts the live query for the group; Tabs narrows the result to trial products
 * if the group belongs to an activity, groups it by end and spreads the groups over the tabs. Each
 * tab keeps its own choice, shared by the chart and all its cards. Opening a row reports the event
 * and shows the product's sheet, which receives the list's reload in case the product is
 * unavailable.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportDualTrialEnum } from '@/core/reports/eventNames';
import { DATA_REPORT_CHANNEL } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { LiveData } from '@/core/useLive';
import { calendarDays } from '@/lib/common/days';
import { now } from '@/lib/common/serverTime';
import type { DualProduct } from '@/lib/earn/dualFigures';
import { NavigationRight } from '@/ui/headers/NavigationHeader';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshControl } from '@/ui/lists/RefreshControl';
import { Loaded } from '@/ui/loading/Loaded';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PageTitles } from '@/ui/tabs/PageTitles';
import { Text } from '@/ui/text/Text';
import { useEndText, useTimeLeft } from '../parts/times';
import { NoProducts } from '../products/NoProducts';
import { DualCoinFMProductItem } from '../products/ProductRow';
import { useProductSheet } from '../products/ProductSheet';
import { type EndGroup, endTabs, groupByEnd, groupRiskDualCoinProducts, trialProducts } from '../products/productLists';
import { DCFMRewardChartView } from '../products/RewardCard';
import { type ProductList, useDualCoinProducts } from '../products/useDualProducts';
import type { DualGroup } from '../routes';
import { dualIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { padding: 12, paddingBottom: 40, gap: 12 },
    card: { padding: 12, gap: 4, borderRadius: 16, backgroundColor: theme.card },
    head: { paddingHorizontal: 4, paddingBottom: 6 },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    risk: { marginTop: 10, paddingHorizontal: 4 },
  });

interface GroupProps {
  group: EndGroup;
  /**
   * The choice of the whole tab, so it may belong to another day; then no row of this group is
   * marked.
   */
  chosen: DualProduct | undefined;
  onChoose: (product: DualProduct) => void;
  onOpen: (product: DualProduct) => void;
}

/** Products that end on one day, the risky ones last. */
function DualCoinFMGroupView({ group: { end, products }, chosen, onChoose, onOpen }: GroupProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const endText = useEndText();
  const left = useTimeLeft(end);
  // The risky products come first in the pair, though they are drawn last.
  const [risky, others] = groupRiskDualCoinProducts(products);
  // Positions run on through both parts of the card: after three other products the first risky
  // one has position 3. The parameters are in the order that map passes them, which lets
  // others.map use this function directly.
  const row = (product: DualProduct, position: number) => (
    <DualCoinFMProductItem
      key={product.product_id}
      product={product}
      position={position}
      isChosen={product.product_id === chosen?.product_id}
      onChoose={() => onChoose(product)}
      onOpen={() => onOpen(product)}
    />
  );
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.title}>{$st('dual_ends_in', { left })}</Text>
        <Text style={styles.text}>{endText(end)}</Text>
      </View>
      {others.map(row)}
      {risky.length > 0 && (
        <View style={styles.risk}>
          <Text style={styles.title}>{$st('dual_v2_coin_fm_risk')}</Text>
          <Text style={styles.text}>{$st('dual_v2_coin_fm_risk_desc')}</Text>
        </View>
      )}
      {risky.map((product, index) => row(product, others.length + index))}
    </View>
  );
}

interface ListProps {
  groups: readonly EndGroup[];
  data: DualGroup;
  live: LiveData<ProductList>;
}

/** A tab: the chosen product on its price chart, and all products that end on the tab's days. */
function DualCoinFMDayList({ groups, data, live }: ListProps) {
  const styles = useStyle(createStyles);
  const openSheet = useProductSheet();
  // An id outlives a reload, after which the product is looked up again among the new ones.
  const [chosenId, choose] = useState<string>();
  const all = groups.flatMap(({ products }) => products);
  // Only the first day of the tab supplies the default choice, whereas a pressed product is looked
  // for on all its days.
  const [risky, others] = groupRiskDualCoinProducts(groups[0]?.products ?? []);
  // A risky product is charted by default only if the first day has nothing else. A chosen product
  // that has vanished falls back to the same default.
  const chosen = all.find(({ product_id }) => product_id === chosenId) ?? others[0] ?? risky[0];
  const { activity_id, invest_amount = '' } = data;
  // The sheet gets an activity only when the group has an activity id; otherwise the investment is
  // an ordinary one.
  const activity = activity_id ? { activity_id, invest_amount } : undefined;
  // The general event is reported at each opening, the trial event only within an activity.
  const open = (product: DualProduct) => {
    ReportUtils.reportEvent('dual_detail', [DATA_REPORT_CHANNEL.enumFirebase]);
    if (activity) ReportUtils.reportDualTrial(ReportDualTrialEnum.click_product_details, { value: activity_id });
    openSheet({ product, activity, onUnavailable: live.reload });
  };
  return (
    <ScrollView
      contentContainerStyle={styles.list}
      refreshControl={<RefreshControl refreshing={live.isReloading} onRefresh={live.reload} />}
    >
      {chosen && (
        <View style={styles.card}>
          <DCFMRewardChartView product={chosen} />
        </View>
      )}
      {groups.map((group) => (
        <DualCoinFMGroupView
          key={group.end}
          group={group}
          chosen={chosen}
          onChoose={({ product_id }) => choose(product_id)}
          onOpen={open}
        />
      ))}
    </ScrollView>
  );
}

/** Titles of the tabs: "today", "tomorrow" or the date, by the phone's calendar. */
function useTabTitles(tabs: readonly EndGroup[][]): string[] {
  const $st = useStr();
  const dates = useDateFormatter();
  return tabs.map(([first], index) => {
    // The third tab gathers the remaining days, so it has a fixed title and no single date.
    if (index === 2) return $st('dual_v2_coin_fm_details_other');
    // A tab is named after the end of its first group.
    const end = first?.end ?? 0;
    // Counts changes of date and not spans of 24 hours: at 23:30, an end at 3:00 is already
    // tomorrow.
    const days = calendarDays(end, now());
    if (days === 0) return $st('dual_today');
    return days === 1 ? $st('dual_tomorrow') : dates.month_day(end);
  });
}

function Tabs({ list, data, live }: Omit<ListProps, 'groups'> & { list: ProductList }) {
  // The trial filter comes before the grouping, so a day on which no product suits the trial gets
  // neither a card nor a tab.
  const tabs = endTabs(groupByEnd(data.activity_id ? trialProducts(list.products) : list.products));
  const titles = useTabTitles(tabs);
  // Has to stay below useTabTitles, since hooks must run at each render, whether or not there are
  // products. It also covers a list that the trial filter has emptied.
  if (tabs.length === 0) return <NoProducts isInMaintenance={list.isInMaintenance} />;
  return (
    <IndicatorViewPager indicator={<PageTitles titles={titles} />}>
      {tabs.map((groups, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a tab stays while its days pass
        <DualCoinFMDayList key={index} groups={groups} data={data} live={live} />
      ))}
    </IndicatorViewPager>
  );
}

function Products({ data }: { data: DualGroup }) {
  // Only these four fields make up the query. The activity stays out of it and takes effect in
  // Tabs and in the sheet.
  const { base, quote, currency, dual_type } = data;
  const live = useDualCoinProducts({ base, quote, currency, dual_type });
  return <Loaded of={live}>{(list) => <Tabs list={list} data={data} live={live} />}</Loaded>;
}

/** Products of one coin and one side (sell high or buy low), by their last day. */
export default function DualCoinFMDetailsPage() {
  const $st = useStr();
  const { data } = useRouteParams<'DualCoinFMDetails'>();
  // Groups of an activity get no search button: the search page doesn't narrow its list to trial
  // products and opens the sheet without an activity.
  const search = data && !data.activity_id && (
    <NavigationRight
      icon="search"
      testID={dualIds.search}
      accessibilityLabel={$st('dual_search')}
      onPress={() => navigate(MainRouterName.DualCoinFMSearchPage, { groupInfo: data, title: data.title })}
    />
  );
  return (
    <TitledPage title={data?.title} rightComponent={search}>
      {data && <Products data={data} />}
    </TitledPage>
  );
}
