/*
 * Draws one bar per coin for its last funding rate, with gains and losses growing from a shared
 * zero point. The coins come from the parent, the rates from a query, and rateBars turns the two
 * into sorted positions in percent. The card removes itself when there is nothing to compare, but
 * stays in place while the rates load. Its header links to the full ranking.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { gotoArbitrageRank } from '@/features/markets';
import { useFundingRates } from '@/lib/bot-trading/arbitrage/fundingRates';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { Loaded } from '@/ui/loading/Loaded';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { rateText } from '../rank/FundingRow';
import { rateBars } from './figures';
import { OverviewCard } from './OverviewCard';
import { arbitrageOverviewIds } from './testIds';

/**
 * The room is the full width that the percentages of a bar refer to. Bars are positioned
 * absolutely in it, so left can place them on either side of the zero point. The fixed widths of
 * coin and rate keep the zero points of all rows aligned.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    link: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 2 },
    linkText: { fontSize: 13, color: theme.accentSub },
    row: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 8 },
    coin: { width: 52, fontSize: 13, fontWeight: '500', color: theme.accent },
    room: { flex: 1, height: 6 },
    bar: { position: 'absolute', height: 6, borderRadius: 3 },
    rate: { width: 66, fontSize: 13, textAlign: 'right', color: theme.accent, ...ownSize },
  });

/**
 * Hands no coins on: the link opens the ranking as a whole.
 */
function AllRates() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <TouchableOpacity
      testID={arbitrageOverviewIds.allRates}
      accessibilityRole="link"
      hitSlop={8}
      style={styles.link}
      onPress={gotoArbitrageRank}
    >
      <Text style={styles.linkText}>{$st('all_arbitrage_fee_rank')}</Text>
      <Icon name="chevronRight" size={14} color={theme.accentSub} />
    </TouchableOpacity>
  );
}

/** Card with the last funding rates of the user's coins. */
export function ArbitrageFeeRateRankCard({ coins }: { coins: readonly string[] }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Rates are asked for only while the page is in view and there is at least one coin to match
  // them with.
  const rates = useFundingRates({ enabled: usePageFocused() && coins.length > 0 });
  // Stays undefined until the rates arrive, which tells loading apart from an empty result. Rates
  // of 0.02, -0.01 and -0.02 span 0.04, so zero lies at 50%; the bar of -0.01 is 25% wide and
  // starts at 25%.
  const bars = useMemo(
    () =>
      rates.data &&
      rateBars(
        coins.flatMap((coin) => {
          // A coin without a known rate is dropped. Counting it as 0 would show a rate that nobody
          // reported.
          const rate = SafeDecimal.known(rates.data?.find(({ base }) => base === coin)?.last_funding_fee_rate);
          return rate ? [{ coin, rate }] : [];
        }),
      ),
    [rates.data, coins],
  );
  // This return has to stay below the hooks, whose order must not change between renders.
  // Undefined bars don't count as empty, so the card can show its loading state.
  if (coins.length === 0 || bars?.length === 0) return null;
  return (
    <OverviewCard testID={arbitrageOverviewIds.rates} title={$st('running_arbitrage_fee_rank')} end={<AllRates />}>
      <Loaded of={{ ...rates, data: bars }} height={72}>
        {(known) =>
          known.map(({ coin, rate, left, width }) => (
            <View key={coin} style={styles.row}>
              <IconCoinMarket target={coin} size={20} />
              <Text numberOfLines={1} style={styles.coin}>
                {coin}
              </Text>
              <View style={styles.room}>
                <View
                  style={[
                    styles.bar,
                    { left: `${left}%`, width: `${width}%` },
                    { backgroundColor: rate.lt(0) ? theme.decrease : theme.increase },
                  ]}
                />
              </View>
              <Text style={styles.rate}>{rateText(rate.toString())}</Text>
            </View>
          ))
        }
      </Loaded>
    </OverviewCard>
  );
}
