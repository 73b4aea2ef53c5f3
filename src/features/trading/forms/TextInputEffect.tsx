import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TradeField, type TradeFieldProps } from '@/ui/inputs/TradeField';
import { useNativeDriver } from '@/ui/motion';
import { Text } from '@/ui/text/Text';

/** How long the bubble stays after the last key. */
const STAY = 3000;
const ARROW = 8;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    place: { position: 'absolute', left: 8, bottom: '100%', marginBottom: 8, zIndex: 1 },
    bubble: { paddingVertical: 6, paddingHorizontal: 12, borderRadius: 8, backgroundColor: theme.accent },
    text: { fontSize: 13, fontWeight: '700', color: theme.bg },
    arrow: {
      position: 'absolute',
      left: 14,
      bottom: -ARROW / 2,
      width: ARROW,
      height: ARROW,
      transform: [{ rotate: '45deg' }],
      backgroundColor: theme.accent,
    },
  });

function Bubble({ text }: { text: string }) {
  const styles = useStyle(createStyles);
  const [scale] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const grow = (toValue: number) => Animated.timing(scale, { toValue, duration: 100, useNativeDriver });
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
  /** What the number means, in a bubble above the field while it is typed. */
  getBubbleText: (text: string) => string;
}

export function TextInputEffect({ getBubbleText, onTextChanged, onBlur, ...field }: Props) {
  const [typed, setTyped] = useState<{ text: string }>();
  useEffect(() => {
    if (!typed) return;
    const closing = setTimeout(() => setTyped(undefined), STAY);
    return () => clearTimeout(closing);
  }, [typed]);
  return (
    <View>
      <TradeField
        {...field}
        onTextChanged={(text) => {
          onTextChanged?.(text);
          setTyped(text ? { text } : undefined);
        }}
        onBlur={() => {
          setTyped(undefined);
          onBlur?.();
        }}
      />
      {typed && <Bubble text={getBubbleText(typed.text)} />}
    </View>
  );
}
