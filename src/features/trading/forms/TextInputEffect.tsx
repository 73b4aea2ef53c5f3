/*
 * Adds to a TradeField a bubble that explains its number. Typing stores a new marker, which opens
 * the bubble and starts its time; leaving the field or the end of that time removes the marker.
 * The bubble also needs a function for its text and a value that is set, and it is worded from the
 * current value, not from the last typed one.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { isSet } from '@/lib/bot-trading/isSet';
import { TradeField, type TradeFieldProps } from '@/ui/inputs/TradeField';
import { useNativeDriver } from '@/ui/motion';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';

/** How long the bubble above a field stays after the last key (ms). */
const STAY = 3000;
/**
 * Side of a square turned by 45 degrees and set half below the bubble, so that its lower corner
 * forms the tip.
 */
const ARROW = 6;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    // The bubble stands in the gap above the field, between its label and its button, where it covers nothing.
    place: { position: 'absolute', right: '26%', bottom: '100%', marginBottom: -3, zIndex: 1 },
    bubble: { paddingHorizontal: 8, borderRadius: 8, backgroundColor: theme.accent },
    text: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: theme.bg, ...ownSize },
    arrow: {
      position: 'absolute',
      right: 14,
      bottom: -ARROW / 2,
      width: ARROW,
      height: ARROW,
      transform: [{ rotate: '45deg' }],
      backgroundColor: theme.accent,
    },
  });

function Bubble({ text }: { text: string }) {
  const styles = useStyle(createStyles);
  // Created once and kept, so a new text in an open bubble doesn't shrink it back to nothing.
  const [scale] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const grow = (toValue: number) => Animated.timing(scale, { toValue, duration: 100, useNativeDriver });
    // Grows a little too large, then settles, at 100 ms a step. It plays when the bubble appears,
    // not again for later keys.
    const opening = Animated.sequence([grow(1.1), grow(1)]);
    opening.start();
    return () => opening.stop();
  }, [scale]);
  return (
    <Animated.View pointerEvents="none" style={[styles.place, { transform: [{ scale }] }]}>
      <View style={styles.bubble}>
        <Text numberOfLines={1} style={styles.text}>
          {text}
        </Text>
        <View style={styles.arrow} />
      </View>
    </Animated.View>
  );
}

interface Props extends TradeFieldProps {
  /** Explains the number in a bubble above the field while it is typed. */
  getBubbleText?: (value: string) => string;
}

export function TextInputEffect({ getBubbleText, onTextChanged, onBlur, ...field }: Props) {
  const { value = '' } = field;
  // An object, because a new one differs from the last. With a plain true, a second key would
  // change nothing and the time wouldn't start again.
  const [lastKey, setLastKey] = useState<object>();
  useEffect(() => {
    if (!lastKey) return;
    // Keys at 0 and 2 seconds close the bubble at 5 seconds: the second key's cleanup cancels the
    // first timer.
    const closing = setTimeout(() => setLastKey(undefined), STAY);
    return () => clearTimeout(closing);
  }, [lastKey]);
  return (
    <View>
      <TradeField
        {...field}
        onTextChanged={(text) => {
          onTextChanged?.(text);
          setLastKey({});
        }}
        onBlur={() => {
          setLastKey(undefined);
          onBlur?.();
        }}
      />
      {getBubbleText && lastKey && isSet(value) && <Bubble text={getBubbleText(value)} />}
    </View>
  );
}
