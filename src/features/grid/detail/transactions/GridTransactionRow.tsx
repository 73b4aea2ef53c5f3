import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { BadgeTitle, ToBeSoldCard, TradeCard, useProfitTexts } from '@/features/bots';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { profitCoinOf } from '../../pairGrid';
import { useOrderDetailEnv } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';
import { type GridTransaction, getTobeSoldText, hasSale, isFromOpening } from './transactions';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    strip: { marginHorizontal: 12, overflow: 'hidden', backgroundColor: theme.card },
    last: { borderBottomLeftRadius: 16, borderBottomRightRadius: 16 },
    line: { height: 52, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
    ruled: { borderBottomWidth: StyleSheet.hairlineWidth, borderColor: theme.divider },
    number: { minWidth: 40, fontSize: 13, color: theme.accentSub },
    time: { flex: 1, fontSize: 13, color: theme.accentSub },
    waits: { fontSize: 13, color: theme.accentSub },
    profit: { fontSize: 14, fontWeight: '700' },
    more: { paddingHorizontal: 16, paddingBottom: 16, gap: 14, backgroundColor: theme.bgSub, opacity: 0.98 },
    tip: { marginTop: 12, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

function Result({ transaction }: { transaction: GridTransaction }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { amount, colorOf } = useProfitTexts();
  const { bot } = useOrderDetailEnv();
  const { profit } = transaction;
  if (profit) {
    const coin = profitCoinOf(bot);
    return <BadgeTitle title={amount(profit, coin)} badge={coin} color={colorOf(profit)} style={styles.profit} />;
  }
  const waitsFor = getTobeSoldText(transaction, bot.isRunning);
  return <Text style={styles.waits}>{waitsFor ? $st(waitsFor) : UNKNOWN_FIGURE}</Text>;
}

/** Both sides of a trade, with their prices and fees. */
function Sides({ transaction }: { transaction: GridTransaction }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { bot, symbolInfo } = useOrderDetailEnv();
  const pair = symbolInfo ?? bot;
  const base = bot.baseDisplay;
  const { buyOrder, sellOrder, profit = 0 } = transaction;
  const tip = profit < 0 ? 'grid_transaction_bottom_tip_negative' : 'grid_transaction_bottom_tip_1';
  return (
    <View style={styles.more}>
      {isFromOpening(transaction) && <Text style={styles.tip}>{$st(tip, { base })}</Text>}
      {sellOrder ? (
        <TradeCard order={sellOrder} pair={pair} />
      ) : (
        hasSale(transaction) && <ToBeSoldCard base={base} text={$st('grid_transaction_to_sold', { base })} />
      )}
      {buyOrder && <TradeCard order={buyOrder} pair={pair} />}
    </View>
  );
}

interface Props {
  transaction: GridTransaction;
  isExpanded: boolean;
  isLast: boolean;
  onToggle: (id: string) => void;
}

/** A buy and its sale, or the one that waits for the other. A press shows both sides. */
export const GridTransactionRow = memo(function GridTransactionRow(props: Props) {
  const { transaction, isExpanded, isLast, onToggle } = props;
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const dates = useDateFormatter();
  const { id, index, profit = 0, lastTradeTimestamp } = transaction;
  return (
    <View style={[styles.strip, isLast && styles.last]}>
      <TouchableOpacity
        testID={gridDetailIds.transaction(id)}
        accessibilityState={{ expanded: isExpanded }}
        style={[styles.line, !isLast && styles.ruled]}
        onPress={() => onToggle(id)}
      >
        {index !== undefined && <Text style={styles.number}>{index ? `#${index}` : '-'}</Text>}
        <Text style={styles.time}>{dates.month_minute(lastTradeTimestamp)}</Text>
        <Result transaction={transaction} />
        <Icon
          name={isExpanded ? 'chevronUp' : 'chevronDown'}
          size={14}
          color={profit > 0 ? theme.increase : theme.secondary}
        />
      </TouchableOpacity>
      {isExpanded && <Sides transaction={transaction} />}
    </View>
  );
});
