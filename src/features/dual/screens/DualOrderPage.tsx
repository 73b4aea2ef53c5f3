/*
 * Shows one investment in full: its header and price chart on one card, its details and actions on
 * a second, and an explanation of refunds below. The route carries only the coin and the id of the
 * order, and the order itself is read live from these. Actions taken in the body get the reload of
 * that same read, so the page can show the new state of the order.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { dualOrderInvestInfo, isTrialOrder } from '@/lib/earn/dualFigures';
import { DualInvestmentStatus } from '@/lib/earn/wireDual';
import { NavigationRight } from '@/ui/headers/NavigationHeader';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Loaded } from '@/ui/loading/Loaded';
import { DualPriceChart } from '../chart/DualPriceChart';
import { OrderBody } from '../orders/OrderBody';
import { DualOrderHeaderView } from '../orders/OrderHead';
import { RefundExplanation } from '../orders/RefundExplanation';
import { useOrderActions } from '../orders/useOrderActions';
import { useDualOrder } from '../orders/useOrderList';
import { useDualShare } from '../sharing/useDualShare';
import { dualShareIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { padding: 12, paddingBottom: 40, gap: 12 },
    card: { padding: 16, gap: 14, borderRadius: 16, backgroundColor: theme.card },
  });

/** Page of one investment: its price chart, its last day and what came back. */
export default function DualOrderPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { base = '', client_dual_id = '' } = useRouteParams<'DualOrder'>();
  const live = useDualOrder({ base, client_dual_id });
  // The reload has to be the one of this order's own live value; another one would leave the page
  // with old data after an action.
  const actions = useOrderActions(live.reload);
  const share = useDualShare();
  const { data } = live;
  // False while the order is still loading, because data is undefined then. It also lets
  // TypeScript treat data as present in the share button below, which works only as long as both
  // are constants. Settlement isn't looked at, so a filled order can be shared before and after it
  // settles.
  const canBeShown = data?.investment_state === DualInvestmentStatus.FILLED;
  // The chart is given the invested amount, the creation time as its start and the delivery price,
  // all from the one loaded order, so it can't disagree with the header above it. The share button
  // stands outside Loaded and therefore needs its own check.
  return (
    <TitledPage
      title={$st('dual_order_title')}
      rightComponent={
        canBeShown && (
          <NavigationRight
            testID={dualShareIds.share}
            icon="share"
            accessibilityLabel={$st('dual_share_order')}
            onPress={() => share(data)}
          />
        )
      }
    >
      <Loaded of={live}>
        {(order) => (
          <ScrollView contentContainerStyle={styles.page}>
            <View style={styles.card}>
              <DualOrderHeaderView order={order} />
              <DualPriceChart
                of={order}
                amount={dualOrderInvestInfo(order).value}
                since={order.create_time}
                settledPrice={order.delivery_price}
                isTrial={isTrialOrder(order)}
              />
            </View>
            <View style={styles.card}>
              <OrderBody order={order} actions={actions} />
            </View>
            <RefundExplanation order={order} />
          </ScrollView>
        )}
      </Loaded>
    </TitledPage>
  );
}
