import { useEffect, useState } from 'react';
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isPlainlyTold } from '@/lib/common/failure';
import { useNativeDriver } from '../motion';
import { Text } from '../text/Text';
import { useSpoken } from '../text/useSpoken';
import { Level, type Sibling, showLayer, useLeaving } from './RootLayer';
import { overlayIds } from './testIds';

/**
 * Place of a toast: 0 is the middle of the screen, a positive number counts points from the top, a negative one from
 * the bottom.
 */
export const ToastPosition = { center: 0, bottom: -20 } as const;

const FADE = 160;

const styles = StyleSheet.create({
  place: { ...StyleSheet.absoluteFill, alignItems: 'center', paddingHorizontal: 24 },
  pill: {
    maxWidth: 400,
    paddingVertical: 16,
    paddingHorizontal: 30,
    borderRadius: 56,
    backgroundColor: 'rgba(41, 44, 51, 0.9)',
  },
  text: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: '#FFFFFF' },
});

function usePlace(position: number) {
  const { top, bottom } = useSafeAreaInsets();
  if (position === ToastPosition.center) return { justifyContent: 'center' } as const;
  return position > 0
    ? { paddingTop: top + position }
    : { justifyContent: 'flex-end' as const, paddingBottom: bottom - position };
}

function Toast({ text, position, onPress }: { text: string; position: number; onPress: () => void }) {
  const leaving = useLeaving();
  const place = usePlace(position);
  useSpoken(text);
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    Animated.timing(opacity, { toValue: leaving ? 0 : 1, duration: FADE, useNativeDriver }).start();
  }, [leaving, opacity]);
  return (
    <View pointerEvents="box-none" style={[styles.place, place]}>
      <Animated.View style={{ opacity }}>
        <Pressable
          role="alert"
          accessibilityLiveRegion="polite"
          // While a toast closes, the next one may already have this id.
          testID={leaving ? undefined : overlayIds.toast}
          style={styles.pill}
          onPress={onPress}
        >
          <Text style={styles.text}>{text}</Text>
        </Pressable>
      </Animated.View>
    </View>
  );
}

/** Text for an object. Some can't be written as JSON, such as the one of a failed request. */
function jsonText(value: object): string {
  try {
    return JSON.stringify(value);
  } catch {
    return String(value);
  }
}

function textOf(message: unknown): string {
  if (!message) return 'null value';
  return typeof message === 'object' ? jsonText(message) : String(message);
}

let shown: Sibling | undefined;

/** Time in which a user can find and read a text (ms). */
const readingTime = (text: string): number => Math.max(2000, 1000 + 60 * text.length);

/** Shows every toast of the app. A new toast replaces the previous one. */
export function baseToast(message: unknown, position: number, duration?: number): void {
  shown?.destroy();
  const text = textOf(message);
  const toast = showLayer(<Toast text={text} position={position} onPress={() => toast.destroy()} />, {
    level: Level.notice,
    floating: true,
    leaveTime: FADE,
  });
  shown = toast;
  setTimeout(toast.destroy, duration ?? readingTime(text));
}

/** Shows a short notice in the middle of the screen, which closes by itself. */
export const toast = (message: unknown = '...', duration?: number): void =>
  baseToast(message, ToastPosition.center, duration);

export const toastBottom = (message: unknown = '...'): void => baseToast(message, ToastPosition.bottom - 50);

export const toastPosition = (message: unknown = '...', position: number = ToastPosition.center, duration?: number) =>
  baseToast(message, position, duration);

function textOfError(error: object): string {
  if (isPlainlyTold(error)) return error.message;
  const { reason, code, message }: { reason?: unknown; code?: unknown; message?: unknown } = error;
  const cause = reason || code;
  if (message && cause) return `${message}\nCode: ${cause}`;
  return error instanceof Error ? error.message : jsonText(error);
}

/** Shows the message of an error. */
export function toastError(error: unknown): void {
  if (typeof error === 'string' && error) toast(error);
  if (typeof error === 'object' && error) toast(textOfError(error));
}
