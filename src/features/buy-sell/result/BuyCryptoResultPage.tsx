/*
 * Shows how an order ended, from the route's parameters alone. A received amount decides between
 * the two views: with it come the amount, the card's cost, the deal's cost and the suggested bots,
 * without it the reason and where the money has stayed. The button that closes the page is there
 * in both cases. The page reads no order itself, so whoever opens it must pass in all that it
 * should tell.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { costText } from '@/features/cards';
import { amountText } from '@/lib/common/figures';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader, useGoBack } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { noOutline } from '@/ui/layout/noOutline';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { useReadFirst } from '@/ui/text/useReadFirst';
import { Estimate } from '../buy/Estimate';
import { buyIds } from '../buy/testIds';
import { dealCost } from '../dealCost';
import { BotsView } from './BotsView';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    body: { width: '100%', maxWidth: 480, alignSelf: 'center', paddingHorizontal: 24, paddingTop: 24, gap: 24 },
    outcome: { alignItems: 'center', gap: 10 },
    received: { gap: 10, ...noOutline },
    text: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: theme.accentSub },
    cost: { alignSelf: 'stretch' },
    amount: { fontWeight: '700', textAlign: 'center', color: theme.accent },
  });

/**
 * Each page has its own words for a failure, whereas the title and the words for success just tell
 * buying from the rest.
 */
const FAILED = { buy: 'fund_buy_fail', sell: 'fund_sell_fail', convert: 'fund_convert_fail' } as const;

/** Long amounts are written smaller. */
function fontSizeOf({ length }: string): number {
  // The length is that of the whole text, coin included. "0.000769933977581 BTC" has 21 characters
  // and gets size 24, while a text of 12 characters or fewer keeps 36.
  if (length > 28) return 20;
  if (length > 20) return 24;
  return length > 12 ? 28 : 36;
}

/** Page with the result of a purchase, sale or conversion, and with what the user can do with the new coins. */
export default function BuyCryptoResultPage() {
  // Without fromPage the page speaks of a purchase. The optional parts, such as card, deal, reason
  // and keptCoin, are left out when their parameter is missing.
  const {
    receivedCoin = '',
    receivedAmount,
    deal,
    card,
    reason,
    keptCoin,
    fromPage = 'buy',
  } = useRouteParams<'BuyCryptoResult'>();
  const styles = useStyle(createStyles);
  const $st = useStr();
  const goBack = useGoBack();
  const { top, bottom } = useSafeAreaInsets();
  // The ref sits on the view for success, so the hook is told whether that view is there. For a
  // failure, CenterTitleText has isReadFirst instead.
  const outcome = useReadFirst(!!receivedAmount);
  const isBuy = fromPage === 'buy';
  const coin = parseBaseDisplay(receivedCoin);
  // Written exactly, without the shortening that the history uses for orders that aren't done. The
  // font size below depends on this text.
  const received = amountText(receivedAmount, coin, { exact: true });
  // The words for success and the amount are in one accessible view, so screen readers tell them
  // together as one heading. For a failure, keptCoin picks the text: "USD" gives the one about
  // dollars, another coin the one about coins. The bots are suggested just after a success, since
  // they need a coin that has arrived.
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavigationHeader title={$st(isBuy ? 'buy_crypto_title' : 'convert_crypto_title', { coin })} />
      <ScrollView contentContainerStyle={[styles.body, { paddingBottom: bottom + 24 }]}>
        {receivedAmount ? (
          <View style={styles.outcome}>
            <Icon name="checkSolid" size={72} />
            <View ref={outcome} accessible role="heading" style={styles.received}>
              <Text style={styles.text}>{$st(isBuy ? 'fund_buy_success' : 'fund_converted_success')}</Text>
              <Text testID={buyIds.received} style={[styles.amount, { fontSize: fontSizeOf(received) }]}>
                {received}
              </Text>
            </View>
            {card && <Text style={styles.text}>{costText(card, $st)}</Text>}
            {deal && (
              <View style={styles.cost}>
                <Estimate data={dealCost(deal, $st)} />
              </View>
            )}
          </View>
        ) : (
          <View testID={buyIds.failure} style={styles.outcome}>
            <Icon name="failureSolid" size={72} />
            <CenterTitleText isReadFirst text={$st(FAILED[fromPage])} />
            {!!reason && <Text style={styles.text}>{reason}</Text>}
            {!!keptCoin && (
              <Text style={styles.text}>
                {$st(keptCoin === 'USD' ? 'one_step_dollars_stay' : 'one_step_coins_stay')}
              </Text>
            )}
          </View>
        )}
        <PButton block testID={buyIds.done} text={$st('one_step_done')} onPress={goBack} />
        {!!receivedAmount && <BotsView fromPage={fromPage} receivedCoin={receivedCoin} />}
      </ScrollView>
    </View>
  );
}
