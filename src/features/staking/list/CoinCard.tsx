/*
 * Draws one card for a coin: its icon and name, the sums over the group, and a small table with a
 * row for each product. The sums arrive ready in the group, and nothing is fetched or added up
 * here. Rewards and sold-out products come as separate lookups by product id, which the card
 * resolves before it passes the results to the rows.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { StakingRewards } from '@/core/staking/useStakingRewards';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { StakingProductGroup } from '@/lib/earn/stakingFigures';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { Text } from '@/ui/text/Text';
import { Figure } from '../parts/Figure';
import { coinText } from '../stakingTexts';
import { createColumnStyles, StakingProductRow } from './ProductRow';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      paddingTop: 16,
      paddingBottom: 6,
      paddingHorizontal: 16,
      gap: 12,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    figures: { flexDirection: 'row', gap: 10 },
    coin: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    titles: { flexDirection: 'row', alignItems: 'center' },
    title: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  /**
   * The products of one coin together with their sums; its type field holds the coin's name.
   */
  group: StakingProductGroup;
  /** Rewards that the user hasn't claimed yet. */
  rewards?: StakingRewards;
  /** The products in which nobody can stake any more. */
  soldOut: ReadonlySet<number>;
}

/** Card of a coin, with what the user has staked of it and all its products. */
export function CoinCard({ group, rewards, soldOut }: Props) {
  const styles = useStyle(createStyles);
  // The title line and StakingProductRow use the same column styles, which keeps the titles above
  // their values. The empty view at the end of the title line takes the width of the row's arrow;
  // without it the flexible columns would be wider in the titles than in the rows.
  const columns = useStyle(createColumnStyles);
  const $st = useStr();
  // The rows come in the order of data. A product without an entry in rewards, or a card without
  // rewards at all, passes undefined, for which the row falls back to '0'.
  const { type: coin, amount, profit24h, data } = group;
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <IconCoinMarket target={coin} size={28} />
        <Text role="heading" style={styles.coin}>
          {coin}
        </Text>
      </View>
      <View style={styles.figures}>
        <Figure name={$st('staking_staked')} value={coinText(amount, coin)} />
        <Figure name={$st('fsa_24h_profit')} value={coinText(profit24h, coin)} />
      </View>
      <HairLineDivider />
      <View>
        <View style={styles.titles}>
          <Text style={[styles.title, columns.period]}>{$st('fm_staking_period')}</Text>
          <Text style={[styles.title, columns.rate]}>{$st('fm_staking_apr')}</Text>
          <Text style={[styles.title, columns.amount]}>{$st('staking_staked')}</Text>
          <View style={columns.arrow} />
        </View>
        {data.map((item) => (
          <StakingProductRow
            key={item.productId}
            item={item}
            unclaimed={rewards?.get(item.productId)}
            isSoldOut={soldOut.has(item.productId)}
          />
        ))}
      </View>
    </View>
  );
}
