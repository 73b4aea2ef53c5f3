/*
 * Lists the user's current investments as cards, with a row above them that leads to the plans and
 * a button in the header that leads to the history. One order list feeds the cards and the sum in
 * plans. One set of actions, bound to the reload of that list, is shared by the cards, so an
 * action on one card can refresh them together.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { WireDualOrder } from '@/lib/earn/wireDual';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { NavigationRight } from '@/ui/headers/NavigationHeader';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshFlatList } from '@/ui/lists/RefreshFlatList';
import { useLiveList } from '@/ui/lists/useLiveList';
import { WayRow } from '@/ui/rows/WayRow';
import { OrderBody } from '../orders/OrderBody';
import { DualOrderHeaderView } from '../orders/OrderHead';
import { useOrderActions } from '../orders/useOrderActions';
import { useOrderList } from '../orders/useOrderList';
import { usePlanMoney } from '../orders/usePlanMoney';
import { dualIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { padding: 12, gap: 12 },
    card: { padding: 16, gap: 14, borderRadius: 16, backgroundColor: theme.card },
  });

interface CardProps {
  order: WireDualOrder;
  /**
   * Made once by the page and passed down. Calling the hook in each card would give every row its
   * own actions.
   */
  actions: ReturnType<typeof useOrderActions>;
}

function OrderCard({ order, actions }: CardProps) {
  const styles = useStyle(createStyles);
  // These two fields are all that the order page needs to read the order by itself, so no copy of
  // the order travels in the route.
  const { base, client_dual_id } = order;
  // Only the header opens the order page. The body stays outside the pressable part, so a press on
  // something within it isn't taken as a wish to open the order.
  return (
    <View testID={dualIds.order(client_dual_id)} style={styles.card}>
      <TouchableOpacity onPress={() => navigate('DualOrder', { base, client_dual_id })}>
        <DualOrderHeaderView order={order} />
      </TouchableOpacity>
      <OrderBody order={order} actions={actions} />
    </View>
  );
}

/** The user's investments. Each is listed until it is collected. */
export default function DualOrdersPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const orders = useOrderList();
  const actions = useOrderActions(orders.reload);
  // Has more than two outcomes: an amount, an empty string, or undefined. The row above the list
  // tells only an amount from the rest, while the footer compares strictly with the empty string.
  const inPlans = usePlanMoney(orders.data);
  const history = (
    <NavigationRight
      icon="receipt"
      testID={dualIds.history}
      accessibilityLabel={$st('dual_history')}
      onPress={() => navigate(MainRouterName.DualHistoryOrderPage)}
    />
  );
  // The strict comparison in the footer matters: with a plain falsy check, undefined would also
  // give the text that there are no investments, although nothing is known about plans. An amount
  // or undefined gives the wording about other investments instead. The list is keyed by
  // client_dual_id, the same id that the order page is opened with.
  return (
    <TitledPage title={$st('dual_orders_title')} rightComponent={history}>
      <RefreshFlatList
        {...useLiveList(orders)}
        contentContainerStyle={styles.list}
        keyExtractor={({ client_dual_id }) => client_dual_id}
        ListHeaderComponent={
          <WayRow
            isCard
            testID={dualIds.entry('plans')}
            icon="recurring"
            title={$st('dual_orders_plans')}
            text={inPlans ? $st('dual_own_plans', { amount: inPlans }) : $st('dual_orders_plans_text')}
            onPress={() => navigate('DualPlans')}
          />
        }
        footerEmptyDataText={$st(inPlans === '' ? 'dual_orders_none' : 'dual_orders_others_none')}
        renderItem={({ item }) => <OrderCard order={item} actions={actions} />}
      />
    </TitledPage>
  );
}
