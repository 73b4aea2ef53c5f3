/*
 * Shows the interest of a coin that still waits, with a button that collects it. A press runs one
 * operation under a new random id with the progress overlay around it, and the parent is then told
 * to read its data again. After success the button stays off until a new record comes in, so that
 * the same interest isn't asked for twice.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { defer } from 'rxjs';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { random32String } from '@/lib/common/crypto';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import type { FundCoin } from '@/lib/earn/fundFigures';
import { midnightAfter } from '@/lib/earn/fundHours';
import { FMTradType } from '@/lib/earn/fundOperation';
import { PButton } from '@/ui/buttons/PButton';
import { Card } from '@/ui/layout/Card';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { Text } from '@/ui/text/Text';
import { fundIds } from '../testIds';
import { useFundOperation } from '../trading/useFundOperation';
import { useFMForbidOperation } from '../useFund';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    texts: { flex: 1, minWidth: 0 },
    name: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    amount: { fontSize: 18, lineHeight: 25, fontWeight: '700', color: theme.accent },
    tip: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  /**
   * Compared by identity: a parent that copied the record on each render would turn the button on
   * again too early.
   */
  item: FundCoin;
  /**
   * Called after each result, also when the operation didn't go through.
   */
  onChanged: () => void;
}

/** Card with interest that waits until the user collects it. */
export function WaitingInterest({ item, onChanged }: Props) {
  const { coin, interestAmount } = item;
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const operate = useFundOperation();
  const isClosed = useFMForbidOperation();
  /**
   * The coin's record as it was when its interest was collected. Until the record is read again, it isn't known what
   * still waits.
   */
  const [collected, setCollected] = useState<FundCoin>();
  const amount = amountText(interestAmount, coin, { exact: true });
  const collect = () => {
    // Made before defer, so the id belongs to the press and not to the subscription. The amount is
    // the one in the record, not the formatted text.
    const operation = { type: FMTradType.collect, id: random32String(), coin, amount: interestAmount };
    const done = $st('fm_arbitrage_collected', { amount });
    ProgressHud.during(defer(() => operate(operation, done))).subscribe((isOver) => {
      // This is the record from the render in which the button was pressed. If a newer one has
      // come in since, the two differ and the newer one can be collected.
      if (isOver) setCollected(item);
      onChanged();
    });
  };
  return (
    <Card>
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text style={styles.name}>{$st('fm_arbitrage_detail_profit_withdrawn')}</Text>
          <Text testID={fundIds.waiting} style={styles.amount}>
            {amount}
          </Text>
        </View>
        <PButton
          small
          type="primary"
          testID={fundIds.collect}
          text={$st('fm_arbitrage_release_interests')}
          disabled={isClosed || item === collected || !new SafeDecimal(interestAmount).gt(0)}
          onPress={collect}
        />
      </View>
      <Text style={styles.tip}>
        {$st('fm_arbitrage_detail_tip', { time: dates.hour_minute(midnightAfter(now())) })}
      </Text>
    </Card>
  );
}
