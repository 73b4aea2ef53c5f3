/*
 * Puts together the wallet's card: a title that leads to the wallet page, the total beside a small
 * chart, today's profit and the action buttons. Total and profit come from one call of
 * `useWalletFigures`, and the setting for showing balances is read once here and handed to the
 * parts that draw figures. Local state decides whether the history appears as the small chart or
 * as the larger view below the profit.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useShowsBalances } from '@/core/balances/balanceSettings';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { BalanceEye } from '@/ui/buttons/BalanceEye';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { AssetHistoryContainer } from '@/ui/charts/AssetHistoryContainer';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { useWalletFigures } from '../hooks/useWalletFigures';
import { walletIds } from '../testIds';
import { AssetHistoryView } from './AssetHistoryView';
import { TodayProfit } from './TodayProfit';
import { TotalBalance } from './TotalBalance';
import { WalletActions } from './WalletActions';

/**
 * The column on the right keeps its 100 points even when its chart is gone. The total beside it
 * therefore keeps its width, and with it its font size, when the details open. The details button
 * is 20 points high, the same as the total's label, so the two stand level.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginHorizontal: 14, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    places: { flexDirection: 'row', alignItems: 'center', gap: 2 },
    title: { fontSize: 16, fontWeight: '700', color: theme.accent },
    row: { marginTop: 10, flexDirection: 'row', gap: 12 },
    right: { width: 100, alignItems: 'flex-end' },
    details: { flexDirection: 'row', alignItems: 'center', gap: 2, height: 20 },
    detailsText: { fontSize: 12, color: theme.accentSub },
    chart: { width: 100, height: 54 },
  });

/** Card with the user's total, its history, and buttons to deposit and withdraw. */
export function WalletCard() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const isShown = useShowsBalances();
  // Starts closed and isn't stored, so a card that is mounted anew is closed again.
  const [isExpanded, setExpanded] = useState(false);
  const { total, profit } = useWalletFigures();
  // The small chart and the larger view exclude each other: `isExpanded` mounts one and unmounts
  // the other, so state kept inside either is lost on a switch.
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <TouchableOpacity
          testID={walletIds.places}
          hitSlop={12}
          style={styles.places}
          onPress={() => navigate('WalletPage')}
        >
          <Text style={styles.title}>{$st('my_wallet')}</Text>
          <Icon name="chevronRight" size={16} color={theme.accentSub} />
        </TouchableOpacity>
        <BalanceEye testID={walletIds.eye} />
      </View>
      <View style={styles.row}>
        <TotalBalance total={total} isShown={isShown} />
        <View style={styles.right}>
          <TouchableOpacity
            testID={walletIds.details}
            accessibilityLabel={`${$st('view_details')}: ${$st('my_wallet')}`}
            aria-expanded={isExpanded}
            hitSlop={12}
            style={styles.details}
            onPress={() => setExpanded(!isExpanded)}
          >
            <Text style={styles.detailsText}>{$st('view_details')}</Text>
            <Icon name={isExpanded ? 'chevronUp' : 'chevronDown'} size={14} color={theme.accentSub} />
          </TouchableOpacity>
          {!isExpanded && <AssetHistoryContainer style={styles.chart} />}
        </View>
      </View>
      <TodayProfit profit={profit} isShown={isShown} />
      {isExpanded && <AssetHistoryView isShown={isShown} />}
      <WalletActions />
    </View>
  );
}
