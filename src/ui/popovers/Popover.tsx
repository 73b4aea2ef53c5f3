/*
 * Shows content beside an anchor view, on a layer above the app. `Popover` draws nothing in its
 * own place: it hands a frame to `useLayer`, which creates, updates and destroys the layer. The
 * frame first draws its content transparent, because the place depends on the measured content,
 * anchor and layer. Once all are known it fades in, and on closing it fades out before the layer
 * goes.
 */
import { type ReactElement, type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import { Animated, Pressable, type StyleProp, StyleSheet, View, type ViewInstance, type ViewStyle } from 'react-native';
import { useBackPress } from '@/core/navigation/hooks';
import { noOutline } from '../layout/noOutline';
import { useComponentSize } from '../layout/useComponentSize';
import { useNativeDriver } from '../motion';
import { Level, type Sibling, showLayer, useLeaving } from '../overlays/RootLayer';
import { type Alignment, type Area, type Placement, placePopover } from './placePopover';
import { popoverIds } from './testIds';

/**
 * Also the layer's `leaveTime`; if that were shorter, the layer would go before the fade ends.
 */
const FADE_TIME = 120;
/**
 * Side of the tip's square and the gap to the anchor. Turned by 45 degrees, the square reaches
 * about 7 points into that gap of 10.
 */
const POINTER = 10;

const styles = StyleSheet.create({
  content: { position: 'absolute', ...noOutline },
  pointer: { position: 'absolute', width: POINTER, height: POINTER, transform: [{ rotate: '45deg' }] },
});

/**
 * The result comes through a callback, in window coordinates. For a null view, `use` is not
 * called.
 */
const areaOf = (view: ViewInstance | null, use: (area: Area) => void): void =>
  view?.measureInWindow((x, y, width, height) => use({ x, y, width, height }));

interface FrameProps {
  anchor: RefObject<ViewInstance | null>;
  placement: Placement;
  align?: Alignment;
  /** Colour of the small tip that points at the anchor. Without it, no tip is drawn. */
  pointerColor?: string;
  style?: StyleProp<ViewStyle>;
  /**
   * Only a request: the popover stays until the owner sets `isOpen` to false.
   */
  onClose: () => void;
  children: ReactNode;
}

function PopoverFrame({ anchor, placement, align, pointerColor, style, onClose, children }: FrameProps) {
  const leaving = useLeaving();
  const frame = useRef<ViewInstance>(null);
  const [areas, setAreas] = useState<{ room: Area; anchor: Area }>();
  const [size, onContentLayout] = useComponentSize();
  const [opacity] = useState(() => new Animated.Value(0));
  useBackPress(() => {
    onClose();
    return true;
  });
  const place =
    areas && size.width > 0
      ? placePopover(areas.anchor, size, areas.room, placement, pointerColor ? POINTER : 4, align)
      : undefined;
  // False before the place is known and again while leaving, so one effect fades both ways.
  const isShown = place !== undefined && !leaving;
  useEffect(() => {
    Animated.timing(opacity, { toValue: isShown ? 1 : 0, duration: FADE_TIME, useNativeDriver }).start();
  }, [isShown, opacity]);
  // Both areas are stored together, so a place is never worked out from only one of them. This
  // runs on the frame's layout; an anchor that moves alone is not measured again.
  const measure = () =>
    areaOf(frame.current, (room) => areaOf(anchor.current, (found) => setAreas({ room, anchor: found })));
  // The outside area comes first, so the content lies above it and takes its own taps.
  return (
    <View ref={frame} collapsable={false} style={StyleSheet.absoluteFill} onLayout={measure}>
      <Pressable
        testID={popoverIds.outside}
        accessible={false}
        tabIndex={-1}
        style={StyleSheet.absoluteFill}
        onPress={onClose}
      />
      <Animated.View
        role="dialog"
        tabIndex={-1}
        style={[styles.content, style, { opacity, left: place?.left ?? 0, top: place?.top ?? 0 }]}
        onLayout={onContentLayout}
      >
        {pointerColor !== undefined && place && (
          <View
            style={[
              styles.pointer,
              { backgroundColor: pointerColor, left: place.pointer - POINTER / 2 },
              place.side === 'above' ? { bottom: -POINTER / 2 } : { top: -POINTER / 2 },
            ]}
          />
        )}
        {children}
      </Animated.View>
    </View>
  );
}

/** Shows an element above the app and keeps it up to date. Without an element, nothing is shown. */
function useLayer(element: ReactElement | null): void {
  const layer = useRef<Sibling>(null);
  useEffect(() => {
    if (layer.current && element) layer.current.update(element);
    else if (element) layer.current = showLayer(element, { level: Level.dialog, leaveTime: FADE_TIME });
    else {
      layer.current?.destroy();
      // Makes the next opening create a new layer instead of updating the one that is leaving.
      layer.current = null;
    }
  }, [element]);
  // Kept apart from the effect above, whose cleanup would run at every new element and rebuild the
  // layer each time.
  useEffect(
    () => () => {
      layer.current?.destroy();
      layer.current = null;
    },
    [],
  );
}

/** A menu or a hint beside the view that it belongs to. A tap elsewhere and the back button call `onClose`. */
export function Popover({ isOpen, ...props }: FrameProps & { isOpen: boolean }) {
  useLayer(isOpen ? <PopoverFrame {...props} /> : null);
  return null;
}
