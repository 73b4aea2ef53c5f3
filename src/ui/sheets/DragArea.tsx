import { createContext, type ReactNode, type RefObject, useContext, useEffect, useMemo, useRef, useState } from 'react';
import { Animated, type ScrollViewProps, type StyleProp, type ViewStyle } from 'react-native';
import { LegacyScrollView, PanGestureHandler, State } from 'react-native-gesture-handler';
import { useOwnScroll } from './useOwnScroll';

export interface SheetScrollProps extends ScrollViewProps {
  /**
   * The sheet grows with this content, as far as it can. Without it the sheet's height is the most, as lists need it. What
   * stands around it takes `flexGrow: 1, flexShrink: 1`: with `flex: 1` phones push the buttons below a very long text
   * out of sight.
   */
  fits?: boolean;
}

export interface DragAreaProps {
  enabled: boolean;
  /** Follows the finger: how far it has come since it began, down is positive. */
  drag: Animated.Value;
  /** Whether a drag may begin upwards; else that scrolls the content. */
  upward: boolean;
  /** Holds texts and scroll views: there a mouse marks texts, and a drag begins only where nothing is scrolled. */
  holdsContent?: boolean;
  onRelease: (distance: number, velocity: number) => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

interface Scrolling {
  pan: RefObject<PanGestureHandler | null>;
  setAtTop: (atTop: boolean) => void;
}

const ScrollingContext = createContext<Scrolling | null>(null);

/** The part of a sheet that the finger can drag. The phone moves the sheet itself, however busy the scripts are. */
export function DragArea({ enabled, drag, upward, onRelease, style, children }: DragAreaProps) {
  const pan = useRef<PanGestureHandler>(null);
  const [atTop, setAtTop] = useState(true);
  const scrolling = useMemo(() => ({ pan, setAtTop }), []);
  const follow = useMemo(
    () => Animated.event([{ nativeEvent: { translationY: drag } }], { useNativeDriver: true }),
    [drag],
  );
  return (
    <PanGestureHandler
      ref={pan}
      enabled={enabled && atTop}
      activeOffsetY={upward ? [-8, 8] : 8}
      failOffsetY={upward ? undefined : -4}
      failOffsetX={[-16, 16]}
      onGestureEvent={follow}
      onHandlerStateChange={({ nativeEvent }) => {
        if (nativeEvent.oldState === State.ACTIVE) onRelease(nativeEvent.translationY, nativeEvent.velocityY);
      }}
    >
      <Animated.View collapsable={false} style={style}>
        <ScrollingContext value={scrolling}>{children}</ScrollingContext>
      </Animated.View>
    </PanGestureHandler>
  );
}

/**
 * The scroll view for a sheet: pulled down at its top it takes the sheet along. A list uses it as
 * `renderScrollComponent={(props) => <SheetScrollView {...props} />}`.
 */
export function SheetScrollView({ fits = false, onScroll, ...props }: SheetScrollProps) {
  const sizes = useOwnScroll(!fits, props);
  const scrolling = useContext(ScrollingContext);
  useEffect(() => () => scrolling?.setAtTop(true), [scrolling]);
  return (
    <LegacyScrollView
      bounces={false}
      overScrollMode="never"
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      {...props}
      {...sizes}
      waitFor={scrolling?.pan}
      onScroll={(event) => {
        scrolling?.setAtTop(event.nativeEvent.contentOffset.y <= 0);
        onScroll?.(event);
      }}
    />
  );
}
