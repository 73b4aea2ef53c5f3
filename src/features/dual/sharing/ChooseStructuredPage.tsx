/*
 * Lists the user's running investments so that one can be attached to a post. A press on a card
 * doesn't choose it yet: it opens a detail page, which receives the order and a callback. When
 * that page calls back, the order is turned into post parameters, handed to the function from the
 * route, and this page's goBack is run.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { getContentPostStructuredOrderParams } from '@/lib/earn/structuredPost';
import { DualInvestmentStatus, DualSettlementStatus, type WireDualOrder } from '@/lib/earn/wireDual';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshFlatList } from '@/ui/lists/RefreshFlatList';
import { useLiveList } from '@/ui/lists/useLiveList';
import { DualOrderHeaderView } from '../orders/OrderHead';
import { useOrderList } from '../orders/useOrderList';
import type {} from '../routes';
import { dualIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { padding: 12, gap: 12 },
    card: { padding: 16, borderRadius: 16, backgroundColor: theme.card },
  });

/**
 * Whether an investment can be attached to a post. One that still opens may be called off, and one that has ended is no
 * news.
 */
const isRunning = ({ investment_state, settlement_state }: WireDualOrder): boolean =>
  investment_state === DualInvestmentStatus.FILLED && settlement_state === DualSettlementStatus.UNSETTLED;

/** Lets an expert choose one of their investments to attach it to a post. */
export default function ChooseStructuredPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const goBack = useGoBack();
  // A function in the route parameters, given by the screen that opened this one. It may be
  // absent, hence the optional call below.
  const { setSelectOrder } = useRouteParams<'ContentPostChooseStructuredList'>();
  const orders = useOrderList();
  // Runs when the detail page calls its onPress, not on the press in this list. The answer is
  // handed over before going back; without a function to take it, the user is still led back.
  const choose = (order: WireDualOrder) => {
    setSelectOrder?.(getContentPostStructuredOrderParams(order));
    goBack();
  };
  // The filter works on a copy of the live value, so its loading state still reaches the list, and
  // data that hasn't arrived stays undefined and isn't mistaken for an empty list. Of three
  // orders, one filled and unsettled, one filled and settled, and one not yet filled, only the
  // first is listed. If none passes, the footer text for an empty list applies.
  return (
    <TitledPage title={$st('dual_choose_to_post')}>
      <RefreshFlatList
        {...useLiveList({ ...orders, data: orders.data?.filter(isRunning) })}
        contentContainerStyle={styles.list}
        keyExtractor={({ client_dual_id }) => client_dual_id}
        footerEmptyDataText={$st('content_post_select_structured_list_empty_tips')}
        renderItem={({ item }) => (
          <TouchableOpacity
            testID={dualIds.order(item.client_dual_id)}
            style={styles.card}
            onPress={() =>
              navigate(MainRouterName.ContentPostChooseStructuredDetail, { order: item, onPress: () => choose(item) })
            }
          >
            <DualOrderHeaderView order={item} />
          </TouchableOpacity>
        )}
      />
    </TitledPage>
  );
}
