/*
 * Renders one dual order, its header and a price chart, above a button that picks it. The order
 * and an optional callback both arrive as route params, so the screen that navigates here decides
 * what picking means. Pressing the button closes the page and then runs the callback.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { dualOrderInvestInfo, isTrialOrder } from '@/lib/earn/dualFigures';
import { LabelButton } from '@/ui/buttons/LabelButton';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { Card } from '@/ui/layout/Card';
import { TitledPage } from '@/ui/layout/TitledPage';
import { DualPriceChart } from '../chart/DualPriceChart';
import { DualOrderHeaderView } from '../orders/OrderHead';
import { useDualOrderTitle } from '../orders/orderTitle';
import type {} from '../routes';
import { dualShareIds } from '../testIds';

const styles = StyleSheet.create({ page: { padding: 12, paddingBottom: 40, gap: 12 } });

/** Shows an investment once more before it is attached to a post. */
export default function ChosenStructuredPage() {
  const $st = useStr();
  const titleOf = useDualOrderTitle();
  const goBack = useGoBack();
  const { order, onPress } = useRouteParams<'ContentPostChooseStructuredDetail'>();
  // Without an order the page keeps its frame but has neither title nor content. The hooks have
  // all run by now, so this early return doesn't change their order.
  if (!order) return <TitledPage title={undefined}>{null}</TitledPage>;
  const choose = () => {
    // Going back comes first: with the two calls swapped, a page that the callback opens could be
    // the one that goBack closes.
    goBack();
    onPress?.();
  };
  return (
    <TitledPage title={titleOf(order)}>
      <ScrollView contentContainerStyle={styles.page}>
        <Card>
          <DualOrderHeaderView order={order} />
          <DualPriceChart
            of={order}
            amount={dualOrderInvestInfo(order).value}
            since={order.create_time}
            isTrial={isTrialOrder(order)}
          />
        </Card>
        <LabelButton
          block
          type="primary"
          testID={dualShareIds.attach}
          text={$st('content_post_select_bot_detail_bottom_title')}
          onPress={choose}
        />
      </ScrollView>
    </TitledPage>
  );
}
