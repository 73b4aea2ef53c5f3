/*
 * Draws a product as a pressable row with its term, rate and staked amount, plus tags and notes
 * that depend on the product's and the user's state. The row combines the item from the list with
 * the user's active stakes, which useEnd asks for, and with the sold-out flag and rewards from the
 * card. The same facts are joined into one label for screen readers, so a new note has to be added
 * both there and in the visible part. A press opens the product.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { isOver, type StakingProductItem } from '@/lib/earn/stakingFigures';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { TagView } from '@/ui/text/TagView';
import { Text } from '@/ui/text/Text';
import { useActiveStaking } from '../product/useStakedProduct';
import { openStakingProduct } from '../routes';
import { coinText, cutAmount, periodText, rateText, remainTime } from '../stakingTexts';
import { stakingIds } from '../testIds';

/**
 * Shared with the titles in CoinCard, so a change of width here moves both. The flexible columns
 * divide what the fixed arrow leaves: of 320 points, 118 go to the period.
 */
export const createColumnStyles = () =>
  StyleSheet.create({
    period: { flex: 1.2 },
    rate: { flex: 1.3 },
    amount: { flex: 1, textAlign: 'right' },
    arrow: { width: 18 },
  });

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    product: { minHeight: 52, paddingVertical: 8, justifyContent: 'center', gap: 4 },
    row: { flexDirection: 'row', alignItems: 'center' },
    tags: { flexDirection: 'row', flexWrap: 'wrap', marginLeft: -2 },
    text: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    extra: { fontSize: 12, lineHeight: 17, color: theme.primary },
    over: { fontSize: 12, lineHeight: 17, color: theme.errorText },
    leaving: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Coin whose flexible product most users choose. */
const POPULAR = 'SOL';

/** Tag that tells how long a bonus is still paid. */
function BonusLeft({ end }: { end: number }) {
  const $st = useStr();
  const theme = useTheme();
  // The text is worked out anew as time passes. Once remainTime gives nothing, the title is empty
  // and the tag disappears without a reload of the product.
  const title = useEverySecond(() => remainTime($st, end, now()) ?? '');
  return title ? <TagView tag={{ title }} titleColor={theme.primary} /> : null;
}

/** Why the user's stakes in a product earn nothing any more: their term is over, or all of them are being taken out. */
function useEnd(item: StakingProductItem): 'over' | 'leaving' | undefined {
  // The hook below is called in any case, as hooks must be, and is told by this flag whether there
  // is a stake to ask about.
  const isStaked = new SafeDecimal(item.amount).gt(0);
  const stakes = useActiveStaking(item, isStaked).data;
  // Undefined stakes mean that the answer isn't there yet, which must not be mistaken for an empty
  // list.
  if (!isStaked || !stakes) return undefined;
  // Coins are still counted as staked, but no stake is active: they are on their way out. This has
  // to come before the next line, since every() is true for an empty list and would report 'over'.
  if (stakes.length === 0) return 'leaving';
  // One running stake is enough to keep the note away: with terms that ended yesterday and end in
  // three days, the result is undefined.
  return stakes.every((stake) => isOver(stake, now())) ? 'over' : undefined;
}

/**
 * The keys are also names in createStyles, because the row picks the style of the note with
 * styles[end]. A new kind of end needs an entry in both.
 */
const ENDS = { over: 'fm_redeem_sheet_times_up', leaving: 'staking_on_its_way' } as const;

interface Props {
  item: StakingProductItem;
  /** Rewards that the user hasn't claimed, also when nothing is staked any more. */
  unclaimed?: string;
  /**
   * Adds a tag and a part of the label, but doesn't block the press, so the product can still be
   * opened.
   */
  isSoldOut: boolean;
}

/** Row for a staking product: its term, its reward rate, and what the user has staked in it. */
export function StakingProductRow({ item, unclaimed = '0', isSoldOut }: Props) {
  const styles = useStyle(createStyles);
  const columns = useStyle(createColumnStyles);
  const theme = useTheme();
  const $st = useStr();
  const { productId, coin, period, apr, extra, extraEndTime, amount } = item;
  const end = useEnd(item);
  // Governs the bonus line and its tag. With an extra rate but no extraEndTime the tag is a
  // general one; with an end time it is BonusLeft, which counts down.
  const hasExtra = new SafeDecimal(extra).gt(0);
  // Compared after cutAmount, so a reward that is cut to zero gets no line. The result is either
  // false or the finished text, which is why it can serve as a condition and as content. It
  // doesn't depend on the staked amount.
  const toClaim =
    new SafeDecimal(cutAmount(unclaimed)).gt(0) && $st('staking_to_claim', { amount: coinText(unclaimed, coin) });
  // Used as the visible title and inside the label, so both name the product alike.
  const term = periodText($st, period);
  const bonus = $st('staking_bonus', { rate: rateText(extra) });
  // Text for screen readers: the names of the columns stand far above the row.
  const label = [
    $st('fm_staking_stake_detail_title', { coin, product: term }),
    isSoldOut && $st('fund_not_sold_out'),
    $st('staking_rate', { rate: rateText(apr) }),
    hasExtra && bonus,
    end && $st(ENDS[end]),
    `${$st('staking_staked')} ${coinText(amount, coin)}`,
    toClaim,
  ];
  return (
    <TouchableOpacity
      testID={stakingIds.product(productId)}
      accessibilityLabel={label.filter(Boolean).join(', ')}
      style={styles.product}
      onPress={() => openStakingProduct(item)}
    >
      <View style={styles.row}>
        <View style={columns.period}>
          <Text style={styles.text}>{term}</Text>
          <View style={styles.tags}>
            {isSoldOut && <TagView tag={{ title: $st('fund_not_sold_out') }} />}
            {period === 0 && coin === POPULAR && <TagView tag={{ title: $st('hot_tag_text') }} />}
            {hasExtra && extraEndTime === undefined && <TagView tag={{ title: $st('fm_staking_extra_profit') }} />}
            {hasExtra && extraEndTime !== undefined && <BonusLeft end={extraEndTime} />}
          </View>
        </View>
        <View style={columns.rate}>
          <Text style={styles.text}>{rateText(apr)}</Text>
          {hasExtra && <Text style={styles.extra}>{bonus}</Text>}
          {end && <Text style={styles[end]}>{$st(ENDS[end])}</Text>}
        </View>
        <Text style={[styles.text, columns.amount]}>{amountText(amount, coin, { unit: false })}</Text>
        <View style={columns.arrow}>
          <Icon name="chevronRight" size={18} color={theme.secondary} />
        </View>
      </View>
      {toClaim && <Text style={styles.extra}>{toClaim}</Text>}
    </TouchableOpacity>
  );
}
