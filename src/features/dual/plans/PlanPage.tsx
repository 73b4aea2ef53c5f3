/*
 * Shows one plan and what the user has invested in it. The plan itself comes with the route and
 * isn't read here; only the records are requested, by the id of the plan. Investing and pulling
 * down both reload these records, so a new investment shows up without leaving the page. Redeeming
 * only opens a sheet and changes nothing on this page.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { dailyCheckExpert } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useOwnLive } from '@/core/useLive';
import { amountText } from '@/lib/common/figures';
import { followByReading } from '@/lib/common/follow';
import { isBaseSide } from '@/lib/earn/dualFigures';
import { DualCoinMgrAPI } from '@/lib/earn/dualPreCalls';
import type { WireDualPreProduct } from '@/lib/earn/wireDual';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { ZorvikSwitch } from '@/ui/choices/ZorvikSwitch';
import { Card } from '@/ui/layout/Card';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshControl } from '@/ui/lists/RefreshControl';
import { Loaded } from '@/ui/loading/Loaded';
import { toast } from '@/ui/overlays/toast';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { WayRow } from '@/ui/rows/WayRow';
import { Text } from '@/ui/text/Text';
import type {} from '../routes';
import { dualPlanIds } from '../testIds';
import { usePlanInvest } from './PlanInvestSheet';
import { useRedeemSheet } from './RedeemSheet';

const RECORDS_HEIGHT = 160;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { padding: 12, paddingBottom: 40, gap: 12 },
    text: { flex: 1, fontSize: 13, lineHeight: 19, color: theme.accentSub },
    row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    record: { marginTop: 0, paddingVertical: 6 },
    time: { color: theme.accentSub },
  });

/** Shows with a switch how the plan works. The switch can't be changed, and says so. */
function DualInvestAutoInvestCard({ product }: { product: WireDualPreProduct }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { base, currency } = product;
  // The invested coin goes first. With BTC as base and USDT as currency, the base side gives coin1
  // BTC and coin2 USDT; the other side swaps them, and the sentence about the plan turns round
  // with them.
  const [coin1, coin2] = isBaseSide(product) ? [base, currency] : [currency, base];
  // The switch has a constant value and no state behind it, so it stays on whatever the user does;
  // a tap ends in the toast.
  return (
    <Card title={$st('dual_invest_auto_invest_title')}>
      <View style={styles.row}>
        <Text style={styles.text}>{$st('dual_invest_auto_invest_des', { coin1, coin2 })}</Text>
        <ZorvikSwitch
          value
          accessibilityLabel={$st('dual_invest_auto_invest_title')}
          onValueChange={() => toast($st('dual_invest_auto_invest_change_nonsupport'))}
        />
      </View>
    </Card>
  );
}

/**
 * The id is part of the key because records belong to one plan: without it, two plans would ask
 * for their records under the same name.
 */
const useRecords = (productId: string) =>
  useOwnLive(['plan records', productId], (reloads) =>
    followByReading({
      name: 'investRecords',
      read: () => DualCoinMgrAPI.investRecords(productId),
      reloads,
    }),
  );

function Plan({ product }: { product: WireDualPreProduct }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  // Both hooks give functions that open a sheet when they are called, so nothing is presented
  // while the page renders.
  const invest = usePlanInvest();
  // The redeem sheet needs no more than the title, which it puts into a message. Its button stays
  // usable when the plan takes no more money, since earlier investments may still be in it; the
  // button to invest is disabled then.
  const redeem = useRedeemSheet();
  // One reading serves three places: the list, the pull to refresh and the callback after an
  // investment. They have to share this object, or a reload would not reach the list.
  const records = useRecords(product.product_id);
  // Depends on the language of the app. Without a user id for it, the row that leads to that
  // user's page is left out, as it would have no target.
  const kolUserId = dailyCheckExpert(useLocale());
  // Picks amount and coin of each record together: base_amount with the base, or currency_amount
  // with the currency. Changing just one of the two would show a sum under the wrong coin.
  const isBase = isBaseSide(product);
  return (
    <ScrollView
      contentContainerStyle={styles.page}
      refreshControl={<RefreshControl refreshing={records.isReloading} onRefresh={records.reload} />}
    >
      <Card>
        <Text style={styles.text}>{product.description}</Text>
        <ButtonRow
          buttons={[
            { text: $st('dual_redeem'), onPress: () => redeem(product.title) },
            {
              text: $st('dual_invest'),
              disabled: !product.enabled,
              // The form calls this after a success and also when the outcome is unknown, so that
              // the records can show whether the investment arrived.
              onPress: () => invest({ product, onInvested: records.reload }),
            },
          ]}
        />
      </Card>
      <DualInvestAutoInvestCard product={product} />
      {!!kolUserId && (
        <WayRow
          isCard
          testID={dualPlanIds.dailyCheck}
          icon="calendar"
          title={$st('dual_invest_check_daily_title')}
          text={$st('dual_invest_check_daily_des')}
          onPress={() => navigate(MainRouterName.KolPage, { kolUserId })}
        />
      )}
      <Card title={$st('dual_plan_records')} testID={dualPlanIds.records}>
        <Loaded of={records} height={RECORDS_HEIGHT} empty={$st('dual_invest_record_none', { title: product.title })}>
          {(list) =>
            list.map(({ timestamp, base_amount, currency_amount }) => (
              <LeftRightTextRow
                key={timestamp}
                leftText={dates.year_second(timestamp)}
                rightText={amountText(
                  isBase ? base_amount : currency_amount,
                  isBase ? product.base : product.currency,
                  { exact: true },
                )}
                leftTextStyle={styles.time}
                style={styles.record}
              />
            ))
          }
        </Loaded>
      </Card>
    </ScrollView>
  );
}

/** Page of a plan of the first generation: the user invests, asks for their money back, and sees their investments. */
export default function PlanPage() {
  const { productInfo } = useRouteParams<'DualInvestDetailPage'>();
  // Without a plan in the route the page keeps its frame but has neither title nor content; Plan
  // itself can therefore rely on a product.
  return <TitledPage title={productInfo?.title}>{productInfo && <Plan product={productInfo} />}</TitledPage>;
}
