/*
 * Shows how the running bots divide over coins, as a ring chart with a legend. The shares arrive
 * as two ready lists of slices, one for the investment and one for the profit, and a switch kept
 * in local state picks the list to draw. Without any investment the card offers to create a bot
 * instead. With investment but no profit, only the profit side is replaced by a short text.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { LiveData } from '@/core/useLive';
import { type ChartSlice, PieChartV2 } from '@/ui/charts/PieChartV2';
import { pxToDp } from '@/ui/layout/UiUtils';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { Loaded } from '@/ui/loading/Loaded';
import { SwitchTabBar, SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import { Text } from '@/ui/text/Text';
import type { investmentShares } from './figures';
import { CARD_PLACE, OverviewCard } from './OverviewCard';
import { arbitrageOverviewIds } from './testIds';

/**
 * Used for the ring and also for the text shown in its place, so the card keeps about the same
 * height when the user switches sides.
 */
const SIDE = pxToDp(280);

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    choice: { marginTop: 12 },
    shares: { marginTop: 16, flexDirection: 'row', alignItems: 'center', gap: 20 },
    pie: { width: SIDE, height: SIDE },
    center: { fontSize: 13, fontWeight: '500', color: theme.colorText4 },
    legend: { flex: 1, gap: 10 },
    row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    dot: { width: 8, height: 8, borderRadius: 4 },
    name: { flex: 1, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    percent: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.accent },
    nothing: { height: SIDE, alignItems: 'center', justifyContent: 'center' },
    empty: { marginTop: 12 },
  });

/**
 * The value is already a percentage in text form, such as "66.66", so only the sign is added. Both
 * entries of the colour pair are the same in these slices, and the first is enough for the dot.
 */
function PieLegendRow({ slice: { key, value, color } }: { slice: ChartSlice }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.row}>
      <View style={[styles.dot, { backgroundColor: color[0] }]} />
      <Text numberOfLines={1} style={styles.name}>
        {key}
      </Text>
      <Text style={styles.percent}>{`${value}%`}</Text>
    </View>
  );
}

/**
 * Serves both sides of the switch. The legend follows the order of the slices, which come largest
 * first.
 */
function Shares({ slices, title }: { slices: readonly ChartSlice[]; title: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Reached when no coin has a profit above 0, since slicesOfCoins leaves such amounts out. With
  // BTC at -1 and ETH at -2 the list is empty, although both have a share in the investment.
  if (slices.length === 0) {
    return (
      <View style={styles.nothing}>
        <Text style={styles.center}>{$st('arbitrage_no_profit_yet')}</Text>
      </View>
    );
  }
  // The inner radius leaves a hole wide enough for the title, which is passed as the chart's
  // child. Keys are coin names, so a coin may occur only once among the slices.
  return (
    <View style={styles.shares}>
      <PieChartV2 data={slices} innerRadius="78%" style={styles.pie}>
        <Text style={styles.center}>{title}</Text>
      </PieChartV2>
      <View style={styles.legend}>
        {slices.map((slice) => (
          <PieLegendRow key={slice.key} slice={slice} />
        ))}
      </View>
    </View>
  );
}

/** Card that shows how the investment and the profit of the running bots are divided among their coins. */
export function RunningArbitragePieCard({ shares }: { shares: LiveData<ReturnType<typeof investmentShares>> }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Held above Loaded, so the chosen side survives a reload of the shares.
  const [side, setSide] = useState(SwitchTabItem.left);
  // The selected tab's value serves as the index into this pair, so the order has to match the
  // values of SwitchTabItem, with the investment on the left.
  const titles = [$st('arbitrage_invest_share'), $st('arbitrage_profit_share')] as const;
  return (
    <OverviewCard testID={arbitrageOverviewIds.running} title={$st('running_arbitrage_bot')}>
      <Loaded of={shares} height={CARD_PLACE}>
        {({ invested, profits }) =>
          invested.length === 0 ? (
            <ListEmptyView
              style={styles.empty}
              text={$st('no_arbitrage_order')}
              buttonText={$st('create_arbitrage_order')}
              onPress={() => navigate('futureSpotArbitrage')}
            />
          ) : (
            <>
              <SwitchTabBar
                useAnim
                height={36}
                leftTitle={titles[0]}
                rightTitle={titles[1]}
                value={side}
                onSelected={setSide}
                style={styles.choice}
              />
              <Shares slices={side === SwitchTabItem.left ? invested : profits} title={titles[side]} />
            </>
          )
        }
      </Loaded>
    </OverviewCard>
  );
}
