/*
 * Lists the plans for users whose permission is accepted and offers the exam to others. Permission
 * and plans are two separate readings. The outer loader waits for the permission and decides which
 * of the two views appears; the inner one then waits for the plans. A tap on a row opens the page
 * of that plan.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { investCoin } from '@/lib/earn/dualFigures';
import { DualCoinMgrAPI } from '@/lib/earn/dualPreCalls';
import type { WireDualPreProduct } from '@/lib/earn/wireDual';
import { DualCoinMgrPermission } from '@/lib/earn/wireDualPre';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { RefreshControl } from '@/ui/lists/RefreshControl';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { useExamEntry } from '../exam/ExamEntrySheet';
import { dualPlanIds } from '../testIds';
import { usePermissionType } from './permission';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flexGrow: 1, padding: 12, paddingBottom: 40, gap: 12 },
    title: { marginTop: 8, paddingHorizontal: 4, fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    row: {
      minHeight: 72,
      padding: 16,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    texts: { flex: 1, minWidth: 0 },
    name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/**
 * The whole plan travels with the navigation, because the page that opens takes it from the route.
 * An empty title or description is replaced by the sign for unknown figures, so a row never has a
 * blank line.
 */
function DualInvestProductItem({ item }: { item: WireDualPreProduct }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity
      testID={dualPlanIds.plan(item.product_id)}
      style={styles.row}
      onPress={() => navigate(MainRouterName.DualInvestDetailPage, { productInfo: item })}
    >
      <IconCoinMarket target={investCoin(item)} size={28} />
      <View style={styles.texts}>
        <Text style={styles.name}>{item.title || UNKNOWN_FIGURE}</Text>
        <Text style={styles.text}>{item.description || UNKNOWN_FIGURE}</Text>
      </View>
      <Icon name="chevronRight" size={18} color={theme.secondary} />
    </TouchableOpacity>
  );
}

function Plans({ plans }: { plans: readonly WireDualPreProduct[] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Each plan falls into exactly one section and keeps its place in the order of the service. With
  // "new" enabled and "old" not, "new" stands under the first title and "old" under the second.
  const sections = [
    [$st('dual_invest_progress_product_title'), plans.filter(({ enabled }) => enabled)],
    [$st('dual_invest_end_product_title'), plans.filter(({ enabled }) => !enabled)],
  ] as const;
  // A section without plans becomes false, which React renders as nothing, so no title stands
  // alone. A list with no plans at all is left to the empty text of the loader around it.
  return sections.map(
    ([title, items]) =>
      items.length > 0 && (
        <View key={title} style={{ gap: 12 }}>
          <Text style={styles.title}>{title}</Text>
          {items.map((item) => (
            <DualInvestProductItem key={item.product_id} item={item} />
          ))}
        </View>
      ),
  );
}

/** All plans, for users who have passed the exam. */
export default function PlansPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const openExam = useExamEntry();
  // Shared with the store: a permission that is already kept for this user can be used before the
  // service answers again.
  const permission = usePermissionType();
  // Read whatever the permission is, since a hook can't be called conditionally. The result is
  // shown only after the permission turns out to be accepted.
  const plans = useOwnLive('plans', (reloads) =>
    followByReading({ name: 'queryProducts', read: DualCoinMgrAPI.queryProducts, reloads }),
  );
  // Pulling down asks for both, as a user may have been accepted since the last reading; reloading
  // the plans alone would leave them in front of the exam. The spinner follows the plans only.
  const refresh = () => {
    permission.reload();
    plans.reload();
  };
  // Every status but ACCEPTED leads to the exam entry, a running examination of the answers
  // included. While the status isn't known, neither branch is rendered, so nobody is sent to the
  // exam by mistake.
  return (
    <TitledPage title={$st('dual_plans')}>
      <ScrollView
        contentContainerStyle={styles.page}
        refreshControl={<RefreshControl refreshing={plans.isReloading} onRefresh={refresh} />}
      >
        <Loaded of={permission}>
          {({ status }) =>
            status === DualCoinMgrPermission.ACCEPTED ? (
              <Loaded of={plans} empty={$st('dual_v2_coin_fm_no_product')}>
                {(list) => <Plans plans={list} />}
              </Loaded>
            ) : (
              <ListEmptyView
                text={$st('dual_investment_not_right_tips')}
                buttonText={$st('dual_invest_apply')}
                onPress={openExam}
              />
            )
          }
        </Loaded>
      </ScrollView>
    </TitledPage>
  );
}
