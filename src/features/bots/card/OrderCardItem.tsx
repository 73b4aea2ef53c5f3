import { memo, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { getFitFontSize } from '@/ui/text/AutoFitText';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { BadgeTitle } from './BadgeTitle';

/** Window width in points. Narrower windows have smaller texts. */
const USUAL_WIDTH = 360;
/** Window width in points. In narrower windows each column is as wide as its heading needs. */
const EVEN_WIDTH = 400;
/** Space around and between three figures that stand side by side, in points. */
const AROUND = 76;
const WIDEST = 480;
const DIGIT_WIDTH = 0.58;
const FIGURE = /^[-+]?[\d.,]+$/;

/** A long figure is written smaller: with its end cut off, it would read as another figure. */
const fitting = (value: ReactNode, width: number) =>
  typeof value === 'string' &&
  FIGURE.test(value) && {
    fontSize: Math.max(10, getFitFontSize((Math.min(width, WIDEST) - AROUND) / 3 / DIGIT_WIDTH, value.length, 14)),
  };

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    item: { flex: 1, ...ownSize },
    asNeeded: { flexGrow: 1, flexShrink: 1, flexBasis: 'auto', ...ownSize },
    end: { alignItems: 'flex-end' },
    row: { height: 15, flexDirection: 'row', alignItems: 'center', gap: 5 },
    value: { marginTop: 2, fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    more: { marginTop: 0 },
    narrow: { fontSize: 12 },
    narrowTitle: { fontSize: 10 },
    ended: { color: theme.accentSub },
  });

interface ItemProps {
  title: string;
  badge?: string;
  /** A text, or a component whose text follows prices. */
  value: ReactNode;
  /** A second line under the value. */
  more?: ReactNode;
  color?: string;
  moreColor?: string;
  isRunning: boolean;
  atEnd?: boolean;
  /** Explains the figure. */
  onPress?: () => void;
  testID?: string;
}

/** A figure under its name. Those of closed bots are grey. */
export const OrderCardItem = memo(function OrderCardItem({ title, badge, value, more, onPress, ...props }: ItemProps) {
  const styles = useStyle(createStyles);
  const { width } = useWindowDimensions();
  const isNarrow = width < USUAL_WIDTH;
  const size = isNarrow ? styles.narrow : fitting(value, width);
  const tintOf = (color?: string) => (props.isRunning ? color !== undefined && { color } : styles.ended);
  const place = [width < EVEN_WIDTH ? styles.asNeeded : styles.item, props.atEnd && styles.end];
  const content = (
    <>
      <View style={styles.row}>
        <BadgeTitle title={title} badge={badge} style={isNarrow && styles.narrowTitle} />
        {onPress && <Icon name="info" size={12} color={String(styles.ended.color)} />}
      </View>
      <Text testID={props.testID} numberOfLines={1} style={[styles.value, size, tintOf(props.color)]}>
        {value}
      </Text>
      {more !== undefined && (
        <Text numberOfLines={1} style={[styles.value, styles.more, size, tintOf(props.moreColor ?? props.color)]}>
          {more}
        </Text>
      )}
    </>
  );
  if (!onPress) return <View style={place}>{content}</View>;
  return (
    <TouchableOpacity style={place} hitSlop={8} onPress={onPress}>
      {content}
    </TouchableOpacity>
  );
});

interface PriceProps {
  title: string;
  badge: string;
  value: ReactNode;
  onGotoKline?: () => void;
  testID?: string;
}

/** The latest price; a press opens the pair's chart. */
export const OrderCardPriceItem = memo(function OrderCardPriceItem({ onGotoKline, ...props }: PriceProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { width } = useWindowDimensions();
  const isNarrow = width < USUAL_WIDTH;
  return (
    <TouchableOpacity
      style={width < EVEN_WIDTH ? styles.asNeeded : styles.item}
      hitSlop={8}
      accessibilityHint={$st('bot_open_chart')}
      disabled={!onGotoKline}
      onPress={onGotoKline}
    >
      {/* The icon stands beside the title: the line below is needed whole for the prices of the cheapest coins. */}
      <View style={styles.row}>
        <BadgeTitle title={props.title} badge={props.badge} style={isNarrow && styles.narrowTitle} />
        <Icon name="candles" size={14} color={String(styles.ended.color)} />
      </View>
      <Text testID={props.testID} numberOfLines={1} style={[styles.value, isNarrow && styles.narrow]}>
        {props.value}
      </Text>
    </TouchableOpacity>
  );
});
