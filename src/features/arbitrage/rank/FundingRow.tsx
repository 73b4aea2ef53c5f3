import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { FundingRate } from '@/lib/quotation/fundingRates';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { usePageWidth } from '@/ui/layout/pageWidth';
import { ownSize } from '@/ui/text/ownSize';
import { ChangeText } from '@/ui/text/PriceText';
import { Text } from '@/ui/text/Text';
import { arbitrageIds } from '../testIds';
import type { Period } from './fundingList';

export const FUNDING_ROW_HEIGHT = 56;
/** Width of the column for funding rates, which its title needs, too. */
export const RATE_WIDTH = 72;
const YEARLY_WIDTH = 136;
/** Points of the page's width that the other columns need. */
const OTHERS = 224;

/** Width of the column for annualized rates. On small phones the names of coins take a part of it. */
export const useYearlyWidth = (): number => Math.min(YEARLY_WIDTH, usePageWidth() - OTHERS);

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: FUNDING_ROW_HEIGHT, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center', ...ownSize },
    line: { position: 'absolute', left: 16, right: 16, bottom: 0 },
    coin: { flex: 1, marginLeft: 8 },
    name: { fontSize: 15, fontWeight: '700', color: theme.accent },
    note: { fontSize: 11, color: theme.accentSub },
    rate: { width: RATE_WIDTH, fontSize: 14, textAlign: 'right', color: theme.accent },
    yearly: { fontSize: 14, fontWeight: '700', textAlign: 'right' },
    end: { marginLeft: 8 },
  });

const percentOf = (fraction: string | undefined) => SafeDecimal.known(fraction)?.mul(100);

/** Text for the rate of a single payment: "0.0125%". */
export const rateText = (rate: string | undefined): string => percentText(percentOf(rate), { places: 4 });

interface Props {
  funding: FundingRate;
  period: Period;
  onPress: (funding: FundingRate) => void;
  note?: string;
  end?: ReactNode;
}

/** Row of a contract, with its last funding rate and what that rate makes in a year. */
export const FundingRow = memo(function FundingRow({ funding, period, onPress, note, end }: Props) {
  const styles = useStyle(createStyles);
  const { base, last_funding_fee_rate: rate } = funding;
  const width = useYearlyWidth();
  return (
    <TouchableOpacity testID={arbitrageIds.funding(base)} style={styles.row} onPress={() => onPress(funding)}>
      <IconCoinMarket target={base} size={24} />
      <View style={styles.coin}>
        <Text numberOfLines={1} style={styles.name}>
          {base}
        </Text>
        {note ? (
          <Text numberOfLines={1} style={styles.note}>
            {note}
          </Text>
        ) : null}
      </View>
      <Text style={styles.rate}>{rateText(rate)}</Text>
      <ChangeText percent={percentOf(funding[period.average])} style={[styles.yearly, { width }]} />
      {end ? <View style={styles.end}>{end}</View> : null}
      <HairLineDivider style={styles.line} />
    </TouchableOpacity>
  );
});
