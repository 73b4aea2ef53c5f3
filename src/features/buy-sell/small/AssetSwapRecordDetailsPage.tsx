/*
 * Renders the coins of one conversion record as a list, with the spent amount next to the coin's
 * icon and the amount it brought at the end of the row. It requests no data itself: the coins and
 * the page title come in as route parameters, which the list of records passes when a row is
 * pressed. The title is the record's time, already formatted there.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 56,
      marginHorizontal: 16,
      marginTop: 8,
      paddingHorizontal: 14,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 12,
      backgroundColor: theme.card,
    },
    given: { flex: 1, fontSize: 15, lineHeight: 21, color: theme.accent },
    got: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
  });

/** Page with what each coin of one conversion has brought. */
export default function AssetSwapRecordDetailsPage() {
  const styles = useStyle(createStyles);
  // Without coins in the parameters the list is empty instead of failing. Rows are keyed by
  // sourceCoin, so the keys are distinct as long as a coin occurs once in a record.
  const { coins = [], title } = useRouteParams<'AssetSwapRecordDetails'>();
  return (
    <TitledPage title={title}>
      <FlatList
        data={coins}
        keyExtractor={({ sourceCoin }) => sourceCoin}
        renderItem={({ item: { sourceCoin, sourceAmount, targetCoin, targetAmount } }) => (
          <View style={styles.row}>
            <IconCoinMarket target={sourceCoin} size={24} />
            <Text style={styles.given}>{amountText(sourceAmount, parseBaseDisplay(sourceCoin), { exact: true })}</Text>
            <Text style={styles.got}>{amountText(targetAmount, targetCoin, { exact: true })}</Text>
          </View>
        )}
      />
    </TitledPage>
  );
}
