import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBackPress } from '@/core/navigation/hooks';
import { noOutline } from '../layout/noOutline';
import { useNativeDriver } from '../motion';
import { Backdrop } from './Backdrop';
import { useLeaving } from './RootLayer';
import { useRoom } from './useRoom';

const OPEN_TIME = 180;
/** Time that a layer needs to fade out its panel (ms). */
export const PANEL_LEAVE_TIME = 120;

const styles = StyleSheet.create({
  place: { position: 'absolute', top: 0, width: '100%', paddingHorizontal: 24, justifyContent: 'center' },
  panel: { width: '100%', maxWidth: 400, maxHeight: '100%', alignSelf: 'center', ...noOutline },
});

interface Props {
  /**
   * Called for the back button, and with `closesByTap` for a tap beside the panel. Without it, neither does anything.
   */
  onDismiss?: () => void;
  closesByTap: boolean;
  role?: 'dialog' | 'alertdialog';
  /** The `nativeID` of the panel's title. */
  titleId?: string;
  testID?: string;
  children: ReactNode;
}

/** A dialog in the middle of the dimmed screen. It moves up when the keyboard opens. */
export function CenterPanel({ onDismiss, closesByTap, role = 'alertdialog', titleId, testID, children }: Props) {
  const leaving = useLeaving();
  const insets = useSafeAreaInsets();
  const { floor, onLayout } = useRoom();
  const [shown] = useState(() => new Animated.Value(0));
  const [settled, setSettled] = useState(false);
  useBackPress(() => {
    if (!leaving) onDismiss?.();
    return !leaving;
  });
  useEffect(() => {
    const way = Animated.timing(shown, {
      toValue: leaving ? 0 : 1,
      duration: leaving ? PANEL_LEAVE_TIME : OPEN_TIME,
      easing: Easing.out(Easing.cubic),
      useNativeDriver,
    });
    way.start(() => setSettled(true));
  }, [leaving, shown]);
  const scale = shown.interpolate({ inputRange: [0, 1], outputRange: [0.95, 1] });
  return (
    <View style={StyleSheet.absoluteFill} onLayout={onLayout}>
      <Backdrop opacity={shown} onPress={settled && closesByTap ? onDismiss : undefined} />
      <View
        pointerEvents="box-none"
        style={[styles.place, { height: floor, paddingTop: insets.top + 16, paddingBottom: insets.bottom + 16 }]}
      >
        <Animated.View
          role={role}
          aria-modal
          accessibilityViewIsModal
          aria-labelledby={titleId}
          tabIndex={-1}
          testID={testID}
          style={[styles.panel, { opacity: shown, transform: [{ scale }] }]}
        >
          {children}
        </Animated.View>
      </View>
    </View>
  );
}
