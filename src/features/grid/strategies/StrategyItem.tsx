/*
 * Renders one row of the full strategy list: the pair, a fact about it, its yearly return and a
 * star. The row keeps no state; it gets an entry and hands it back through `onPress` or `onStar`.
 * It is memoized, so it renders again from its parent just when one of its props has changed.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { PairName } from '@/lib/quotation/symbolRecord';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { NumberUtils } from '@/ui/numbers/NumberUtils';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import type { StrategyEntry } from './strategyList';
import { strategyIds } from './testIds';

/**
 * The list computes the positions of its rows from this number, so the style below must keep the
 * row at exactly this height.
 */
export const ROW_HEIGHT = 60;
const GOLD = '#FFAD14';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', paddingLeft: 16 },
    main: { flex: 1, height: '100%', flexDirection: 'row', alignItems: 'center', gap: 12 },
    texts: { flex: 1, minWidth: 0 },
    name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    fact: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    yield: { alignItems: 'flex-end' },
    percent: { fontSize: 15, lineHeight: 21, fontWeight: '700' },
    star: { width: 56, height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  });

/**
 * The callbacks take the pair, so one function can serve all rows. A parent that passes a new
 * function on each render would undo the memoization.
 */
interface Props {
  entry: StrategyEntry;
  isStarred: boolean;
  onPress: (pair: PairName) => void;
  onStar: (pair: PairName) => void;
}

/** A pair with what its grid would have earned in a year. */
export const StrategyItem = memo(function StrategyItem({ entry, isStarred, onPress, onStar }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { base, quote, volume, picked, annualized } = entry;
  const pair = `${base}/${quote}`;
  // The return comes as a fraction: 0.25 times 100 gives the 25 that is formatted as a percentage,
  // with its sign.
  const yearly = percentText(SafeDecimal.mul(annualized, 100), { sign: true });
  // The color is chosen from the text that is shown, so the two agree after rounding as well.
  const color = useGainColor()(yearly);
  // The star is a sibling of the pressable main part, not a child, so pressing it doesn't open the
  // pair. Without a volume, or with a volume of 0, the second line tells how often the grid was
  // picked instead.
  return (
    <View style={styles.row}>
      <TouchableOpacity testID={strategyIds.row(pair)} style={styles.main} onPress={() => onPress(entry)}>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.name}>
            {pair}
          </Text>
          <Text numberOfLines={1} style={styles.fact}>
            {volume
              ? $st('strategy_volume', { volume: NumberUtils.toShortString(volume), quote })
              : $st('grid_ai_picked', { picked: new SafeDecimal(picked).toString() })}
          </Text>
        </View>
        <View style={styles.yield}>
          <Text style={[styles.percent, { color }]}>{yearly}</Text>
          <Text style={styles.fact}>{$st('strategy_year_profit')}</Text>
        </View>
      </TouchableOpacity>
      <TouchableOpacity
        testID={strategyIds.star(pair)}
        accessibilityLabel={$st(isStarred ? 'market_remove_favorite' : 'market_add_favorite', { pair })}
        style={styles.star}
        onPress={() => onStar(entry)}
      >
        <Icon name={isStarred ? 'starSolid' : 'star'} size={18} color={isStarred ? GOLD : theme.secondary} />
      </TouchableOpacity>
    </View>
  );
});
