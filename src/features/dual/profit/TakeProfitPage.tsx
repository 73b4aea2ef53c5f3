/*
 * Lists take-profit offers by coin and sends each press to the right next step. The page reads the
 * live data once and hands the loaded groups to an inner component, which draws a card for each
 * product or entry. A suggested product goes straight to investing, while other entries lead to a
 * page of choices or to a plan. The same reload serves pulling down the list and a product that
 * turns out to be unavailable.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { DualInvestTag, type WireTakeProfitEntry } from '@/lib/earn/wireDual';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListNotice } from '@/ui/lists/ListNotice';
import { RefreshControl } from '@/ui/lists/RefreshControl';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { useInvest } from '../invest/useInvest';
import { useOpenPlan } from '../plans/useOpenPlan';
import { DualTakeProfitCustomizeItem, DualTakeProfitGroupItem } from './TakeProfitCards';
import { type TakeProfitGroups, useTakeProfitData } from './useTakeProfitData';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { padding: 12, paddingBottom: 40, gap: 12 },
    title: {
      marginTop: 12,
      paddingHorizontal: 4,
      fontSize: 16,
      lineHeight: 22,
      fontWeight: '700',
      color: theme.accent,
    },
    text: { paddingHorizontal: 4, fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

/**
 * Rendered only with loaded data. The callback is passed along with each investment, so that the
 * list can be read again when the product is no longer on offer.
 */
function Groups({ of, onUnavailable }: { of: TakeProfitGroups; onUnavailable: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const invest = useInvest();
  const openPlan = useOpenPlan();
  // An optional entry still leaves the product to be chosen, so it opens the product page. Any
  // other entry is treated as a plan, and openPlan checks the user's permission before it goes
  // further.
  const open = (entry: WireTakeProfitEntry) =>
    entry.optional ? navigate(MainRouterName.DualCoinZYBProductPage, { data: entry }) : openPlan(entry);
  // No groups can mean two things, and the maintenance flag picks the text. This return has to
  // stay below the hooks above, since React needs them to run in the same order at each render,
  // with or without groups.
  if (of.groups.length === 0) {
    return <ListNotice text={$st(of.isInMaintenance ? 'dual_fm_maintenance_desc' : 'dual_v2_coin_fm_no_product')} />;
  }
  // Either list may be missing from a group, and the defaults turn that into no cards. The coin is
  // the key of its group, so each coin should appear in one group only. Suggested products come
  // before the entries.
  return of.groups.map(({ base, smart_list = [], list = [] }) => (
    <View key={base} style={{ gap: 12 }}>
      <Text style={styles.title}>{$st('dual_v2_coin_fm_product_group_title', { coin: base })}</Text>
      {smart_list.map((product) => (
        <DualTakeProfitGroupItem
          key={product.product_id}
          product={product}
          onPress={() => invest({ product, invest_tag: DualInvestTag.takeProfit, onUnavailable })}
        />
      ))}
      {list.map((entry) => (
        <DualTakeProfitCustomizeItem key={entry.product_id} entry={entry} onPress={() => open(entry)} />
      ))}
    </View>
  ));
}

/** Products for users who would sell a coin at a price anyway: until the coin gets there, they earn interest. */
export default function TakeProfitPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Held here rather than in Groups, because the refresh control needs it too and has to work even
  // when there are no groups to show.
  const live = useTakeProfitData();
  return (
    <TitledPage title={$st('dual_take_profit')}>
      <ScrollView
        contentContainerStyle={styles.list}
        refreshControl={<RefreshControl refreshing={live.isReloading} onRefresh={live.reload} />}
      >
        <Text style={styles.text}>{$st('dual_take_profit_intro')}</Text>
        <Loaded of={live}>{(groups) => <Groups of={groups} onUnavailable={live.reload} />}</Loaded>
      </ScrollView>
    </TitledPage>
  );
}
