/*
 * Supplies the read-only figures of the create form: a strip of annualized returns with one column
 * per period, and rows with a name on the left and a value on the right. The strip gets its
 * funding data from the parent, while the row for the next funding fee reads its own through a
 * hook. Both kinds share one style sheet, which depends on the theme.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useFundingDisplay } from '@/core/market/fundingHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { FundingRate } from '@/lib/quotation/fundingRates';
import { ChangeText } from '@/ui/text/PriceText';
import { Text } from '@/ui/text/Text';
import { PERIODS } from '../rank/fundingList';
import { arbitrageIds } from '../testIds';

/**
 * Name and value in a row may both shrink, so a long translation wraps instead of pushing the
 * value off the screen.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    strip: { minHeight: 72, flexDirection: 'row', borderRadius: 12, backgroundColor: theme.c_F8F9FB_1B1C1F },
    figure: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 6, paddingHorizontal: 4 },
    title: { fontSize: 11, textAlign: 'center', color: theme.accentSub },
    value: { fontSize: 16, fontWeight: '700' },
    row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    name: { flexShrink: 1, fontSize: 13, lineHeight: 20, color: theme.accentSub },
    right: { flexShrink: 1, fontSize: 13, lineHeight: 20, fontWeight: '700', textAlign: 'right', color: theme.accent },
  });

/** Annualized returns from the funding rates of the last weeks and months. */
export function YearlyReturns({ funding }: { funding: FundingRate | undefined }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The averages are fractions and the text wants percent, hence the factor 100: 0.153 becomes
  // 15.3. Without funding data the columns and their titles are still drawn, so the form doesn't
  // jump when the figures arrive.
  return (
    <View style={styles.strip}>
      {PERIODS.map(({ days, average, title }) => (
        <View key={days} style={styles.figure}>
          <Text style={styles.title}>{$st(title)}</Text>
          <ChangeText
            testID={arbitrageIds.yearly(days)}
            percent={SafeDecimal.known(funding?.[average])?.mul(100)}
            style={styles.value}
          />
        </View>
      ))}
    </View>
  );
}

interface RowProps {
  name: string;
  /**
   * Finished text; formatting and units are up to the caller.
   */
  value: string;
  testID?: string;
}

/**
 * Also used for the liquidation price, so a change of layout here affects that row too.
 */
export function FigureRow({ name, value, testID }: RowProps) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.row}>
      <Text style={styles.name}>{name}</Text>
      <Text style={styles.right} testID={testID}>
        {value}
      </Text>
    </View>
  );
}

/**
 * Last funding rate of a contract, and the time until the next payment. A component of its own, so that the countdown
 * redraws this row only.
 */
export function NextFunding({ contract }: { contract: Parameters<typeof useFundingDisplay>[0] }) {
  const $st = useStr();
  // The hook returns the complete text, so nothing is formatted here. The type of `contract` is
  // taken from the hook's own parameter and follows it if that changes.
  const value = useFundingDisplay(contract);
  return <FigureRow name={$st('fsa_next_funding')} value={value} testID={arbitrageIds.nextFunding} />;
}
