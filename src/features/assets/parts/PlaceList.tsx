import { ScrollView, StyleSheet, View } from 'react-native';
import { useHoldings } from '@/core/balances/balanceHooks';
import { useShowsBalances } from '@/core/balances/balanceSettings';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ListNotice } from '@/ui/lists/ListNotice';
import { BalancesPending } from '@/ui/loading/BalancesPending';
import { dollarAmount } from '@/ui/numbers/dollarAmount';
import { HIDDEN_AMOUNT } from '@/ui/text/hiddenAmount';
import { Text } from '@/ui/text/Text';
import { useBotKinds } from '../hooks/useBotKinds';
import { useWays } from '../hooks/useWays';
import { assetsIds } from '../testIds';
import { PlaceCard } from './PlaceCard';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { paddingTop: 6, paddingBottom: 24 },
    head: { marginHorizontal: 20, marginBottom: 16 },
    label: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    total: { fontSize: 28, lineHeight: 38, fontWeight: '700', color: theme.accent },
  });

/** All the user's money, in a card for each place that holds some. */
export function PlaceList() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const isShown = useShowsBalances();
  const ways = useWays();
  const kindOf = useBotKinds();
  const holdings = useHoldings();
  if (!holdings) return <BalancesPending height={320} />;
  const { total, places } = holdings;
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <View style={styles.head}>
        <Text style={styles.label}>{$st('assets_total')}</Text>
        <Text style={styles.total} testID={assetsIds.total}>
          {isShown ? dollarAmount(total) : HIDDEN_AMOUNT}
        </Text>
      </View>
      {places.map((place) => (
        <PlaceCard key={`${place.type}/${place.title}`} place={place} isShown={isShown} ways={ways} kindOf={kindOf} />
      ))}
      {places.length === 0 && <ListNotice text={$st('assets_none')} />}
    </ScrollView>
  );
}
