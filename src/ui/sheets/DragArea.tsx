import { createContext, type ReactNode, type RefObject, useContext, useEffect, useMemo, useRef, useState } from 'react';
import { Animated, type ScrollViewProps, type StyleProp, type ViewStyle } from 'react-native';
import { LegacyScrollView, PanGestureHandler, State } from 'react-native-gesture-handler';
import { useOwnScroll } from './useOwnScroll';

export interface SheetScrollProps extends ScrollViewProps {
  /**
   * Lets the sheet grow with this content, as far as there is room. Without it, the sheet has its largest height, as
   * lists need. Views around the content need `flexGrow: 1, flexShrink: 1`: with `flex: 1`, phones would push the
   * buttons below a very long text off the screen.
   */
  fits?: boolean;
}

export interface DragAreaProps {
  enabled: boolean;
  /** Distance that the finger has moved since the drag began. Down is positive. */
  drag: Animated.Value;
  /** Whether a drag can begin upwards. Otherwise such a move scrolls the content. */
  upward: boolean;
  /**
   * Whether the area contains texts and scroll views. There the mouse marks texts, and a drag only begins when nothing
   * is scrolled down.
   */
  holdsContent?: boolean;
  /** Whether the area scrolls, and not the scroll views in it. Only browsers do so. */
  scrolls?: boolean;
  onRelease: (distance: number, velocity: number) => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

interface Scrolling {
  pan: RefObject<PanGestureHandler | null>;
  setAtTop: (atTop: boolean) => void;
}

const ScrollingContext = createContext<Scrolling | null>(null);

/** The part of a sheet that a finger can drag. The phone moves the sheet by itself, however busy the scripts are. */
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
 * The scroll view for sheets. Pulled down at its top, it takes the sheet along. In a list:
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
