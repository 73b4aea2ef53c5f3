/*
 * Puts an order's icon, title, investment, creation time and state in one row. The state label
 * comes from a chain of tests in which the first match decides, and the wording of the investment
 * depends on whether the trial fund paid. Everything is worked out from the order at each render,
 * so the row changes with the order it is given.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import {
  dualOrderInvestInfo,
  isCalledOff,
  isOpening,
  isProfitLost,
  isSettled,
  isTrialOrder,
} from '@/lib/earn/dualFigures';
import { DualSettlementStatus, type WireDualOrder } from '@/lib/earn/wireDual';
import type { MessageKey } from '@/locales/en';
import { Text } from '@/ui/text/Text';
import { DualCoinIcon } from '../parts/DualCoinIcon';
import { dualIds } from '../testIds';
import { useDualOrderTitle } from './orderTitle';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    texts: { flex: 1, minWidth: 0 },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    state: { fontSize: 12, lineHeight: 17, fontWeight: '500', color: theme.primary },
  });

/**
 * Goes from the earliest stage to the last, so each test can rely on the ones before it having
 * failed.
 */
function stateOf(order: WireDualOrder): MessageKey {
  if (isOpening(order)) return 'dual_state_opening';
  if (isCalledOff(order)) return 'dual_state_called_off';
  // The wait between the end and the result has no label of its own; the order's body tells of it
  // with 'dual_settling'.
  if (!isSettled(order)) return 'dual_state_running';
  // Must come before the last line, which looks at the settlement state alone and would call a
  // lost profit settled or collected.
  if (isProfitLost(order)) return 'dual_state_abandoned';
  // SETTLED is the state in which the body still offers the collect button. Any other value that
  // gets this far reads as collected.
  return order.settlement_state === DualSettlementStatus.SETTLED ? 'dual_state_settled' : 'dual_state_collected';
}

/** Title and state of an investment. */
export function DualOrderHeaderView({ order }: { order: WireDualOrder }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const titleOf = useDualOrderTitle();
  const dates = useDateFormatter();
  // Value and coin come as a pair, so the side of the order needn't be worked out here.
  const { value, coin } = dualOrderInvestInfo(order);
  const putIn = $st(isTrialOrder(order) ? 'dual_trial_put_in' : 'dual_put_in', {
    amount: amountText(value, coin, { exact: true }),
  });
  return (
    <View style={styles.head}>
      <DualCoinIcon {...order} />
      <View style={styles.texts}>
        <Text style={styles.title}>{titleOf(order)}</Text>
        <Text style={styles.text}>{`${putIn} · ${dates.year_minute(order.create_time)}`}</Text>
      </View>
      <Text testID={dualIds.orderState} style={styles.state}>
        {$st(stateOf(order))}
      </Text>
    </View>
  );
}
