/*
 * Draws the title of a list column with an optional badge, extra text and a pair of sort arrows.
 * The parent owns the order: it passes `state` in and gets `sortKey` back through `onPress`, and
 * nothing about the order is kept here. The same content is put into a touchable when there is a
 * handler, and into a plain view otherwise.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { SortMethod } from '@/core/market/marketVocabulary';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Path, Svg } from '../icons/svg';
import { ownSize } from '../text/ownSize';
import { Text } from '../text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    item: { height: 40, flexDirection: 'row', alignItems: 'center', ...ownSize },
    title: { flexShrink: 1, fontSize: 12, color: theme.accentSub },
    badge: { marginLeft: 2, marginBottom: 6, fontSize: 7, color: theme.accentSub },
    arrows: { marginLeft: 4 },
  });

/**
 * Both triangles lie in the 7 by 10 view box of `Arrows`: this one fills heights 0 to 4, the other
 * 6 to 10, which leaves a gap of 2.
 */
const UP = 'M3.5 0L7 4H0z';
const DOWN = 'M3.5 10L7 6H0z';

/**
 * Has no entry for `SortMethod.unknown`, so that state must be ruled out before the lookup.
 */
const SORTED = { [SortMethod.asc]: 'column_sorted_up', [SortMethod.desc]: 'column_sorted_down' } as const;

/**
 * At most one arrow gets the primary colour; with `unknown` neither matches and both stay muted.
 */
function Arrows({ state }: { state: SortMethod }) {
  const theme = useTheme();
  const styles = useStyle(createStyles);
  const color = (method: SortMethod) => (state === method ? theme.primary : theme.secondarySub);
  return (
    <Svg width={7} height={10} viewBox="0 0 7 10" style={styles.arrows}>
      <Path d={UP} fill={color(SortMethod.asc)} />
      <Path d={DOWN} fill={color(SortMethod.desc)} />
    </Svg>
  );
}

interface Props<K> {
  title: string;
  /** Direction of the order, if the list is sorted by this column. */
  state?: SortMethod;
  /**
   * Handed back to `onPress` unchanged, so it can be of whatever type the parent sorts by.
   */
  sortKey: K;
  /** Sorts the list by this column. Without it, the title only names the column. */
  onPress?: (sortKey: K) => void;
  /** Small raised text behind the title, such as a currency. */
  badge?: string;
  extra?: string;
  showIndicator?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Title of a column, by which the user can sort the list. */
export function SortItemView<K>(props: Props<K>) {
  const { title, state = SortMethod.unknown, sortKey, onPress, badge, extra, showIndicator = true, style } = props;
  const styles = useStyle(createStyles);
  const $st = useStr();
  // A title with a space may wrap to a second line; a single word is cut off instead of being
  // broken.
  const content = (
    <>
      <Text numberOfLines={title.includes(' ') ? 2 : 1} style={styles.title}>
        {title}
      </Text>
      {badge ? <Text style={styles.badge}>{badge}</Text> : null}
      {extra ? <Text style={styles.title}>{extra}</Text> : null}
      {showIndicator && <Arrows state={state} />}
    </>
  );
  if (!onPress) return <View style={[styles.item, style]}>{content}</View>;
  return (
    <TouchableOpacity
      testID={props.testID}
      accessibilityLabel={state === SortMethod.unknown ? undefined : $st(SORTED[state], { column: title })}
      accessibilityState={{ selected: state !== SortMethod.unknown }}
      style={[styles.item, style]}
      onPress={() => onPress(sortKey)}
    >
      {content}
    </TouchableOpacity>
  );
}
