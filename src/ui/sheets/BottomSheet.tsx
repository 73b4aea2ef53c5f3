import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useId,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBackPress, usePageGivesWay } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { noOutline } from '../layout/noOutline';
import { PAGE_WIDTH } from '../layout/pageWidth';
import { moveTime, useNativeDriver } from '../motion';
import { Backdrop } from '../overlays/Backdrop';
import { useLeaving } from '../overlays/RootLayer';
import { overlayIds } from '../overlays/testIds';
import { useRoom } from '../overlays/useRoom';
import { DragArea } from './DragArea';
import { GAP, giveWay, nextStop, type SnapPoint, stopHeights } from './sheetStops';
import { OwnScrollContext } from './useOwnScroll';

export const HANDLE_HEIGHT = 24;
const OPEN_TIME = 280;
/** Time that a layer needs to slide its sheet away (ms). */
export const SHEET_LEAVE_TIME = 220;
const SHEET_RADIUS = 24;
/** Free height above a sheet that grows with its content: enough to see the page, and to tap beside the sheet. */
const PAGE_IN_SIGHT = 48;
/**
 * Room above a browser's keyboard below which such a sheet scrolls as a whole, and takes nearly all of that room: fixed
 * buttons would leave nothing of the field that is typed in.
 */
const ROOM_FOR_BUTTONS = 240;

export interface SheetOptions {
  /** Whether a drag down closes the sheet. A tap beside it and the back button then do so too. */
  dismissOnPanDown?: boolean;
  enableHandlePanningGesture?: boolean;
  enableContentPanningGesture?: boolean;
  /** Whether the page behind the sheet is dimmed and blocked. Otherwise it can still be used. */
  enableBackdrop?: boolean;
}

interface Props extends SheetOptions {
  /**
   * Heights at which the sheet can stop. A single one only limits content that scrolls by itself: the sheet ends where
   * its content ends.
   */
  snapPoints?: readonly SnapPoint[];
  /** Called when the user wants to close the sheet. The sheet stays until its layer is removed. */
  onClose: () => void;
  /** Called for the back button, instead of closing. Answers true when nothing else should react to the press. */
  onBack?: () => boolean;
  closesByTap?: boolean;
  children: ReactNode;
}

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: {
      position: 'absolute',
      width: '100%',
      maxWidth: PAGE_WIDTH,
      alignSelf: 'center',
      borderTopLeftRadius: SHEET_RADIUS,
      borderTopRightRadius: SHEET_RADIUS,
      backgroundColor: theme.dialog,
      boxShadow: '-2px -10px 7px #00000015',
      ...noOutline,
    },
    handle: { height: HANDLE_HEIGHT, alignItems: 'center', justifyContent: 'center' },
    bar: { width: 32, height: 5, borderRadius: 11, backgroundColor: theme.secondarySub },
    content: { flexGrow: 1, flexShrink: 1 },
  });

const TitleContext = createContext<string | undefined>(undefined);

/** Id for the title of a sheet. Screen readers use that title as the sheet's name. */
export const useSheetTitleId = (): string | undefined => useContext(TitleContext);

const slide = (position: Animated.Value, toValue: number, duration: number) =>
  Animated.timing(position, {
    toValue,
    duration: moveTime(duration),
    easing: Easing.bezier(0.2, 0.8, 0.2, 1),
    useNativeDriver,
  });

/**
 * Height of a sheet whose content scrolls: what the content needs, up to `most`. It doesn't shrink when a search leaves
 * fewer rows.
 */
function useScrolledHeight(most: number) {
  const [needed, setNeeded] = useState(0);
  const [scrolls, setScrolls] = useState<boolean>();
  const height = Math.min(needed || most, most);
  const drawn = useRef(height);
  // By now the content has said whether it scrolls. Phones keep a view's natural height, so content that scrolls must
  // never have been drawn at full length.
  useLayoutEffect(() => setScrolls((told = false) => told), []);
  useLayoutEffect(() => {
    drawn.current = height;
  }, [height]);
  const content = useMemo(
    () => ({
      setScrolls,
      setOverflow: (overflow: number) => setNeeded((before) => Math.max(before, Math.round(drawn.current + overflow))),
    }),
    [],
  );
  return { scrolls, height, content };
}

/**
 * A panel that slides up over the dimmed page. It follows the finger, stops at its heights, and moves up for the
 * keyboard. Screens open it through `useAppSheet`, `SingleBottomSheetModal` or one of the ready-made sheets.
 */
export function BottomSheet({
  snapPoints = [],
  onClose,
  onBack,
  dismissOnPanDown = true,
  closesByTap = dismissOnPanDown,
  enableHandlePanningGesture = true,
  enableContentPanningGesture = true,
  enableBackdrop = true,
  children,
}: Props) {
  const styles = useStyle(createStyles);
  const leaving = useLeaving();
  const titleId = useId();
  const insets = useSafeAreaInsets();
  const { whole, floor, onLayout } = useRoom();
  const [stop, setStop] = useState(0);
  const [drawnHeight, setDrawnHeight] = useState(0);
  const [settled, setSettled] = useState(false);
  /** How far the sheet is moved down, in points. At 0 it shows its full height above the screen's lower edge. */
  const [resting] = useState(() => new Animated.Value(whole));
  const [drag] = useState(() => new Animated.Value(0));
  usePageGivesWay(() => {
    if (dismissOnPanDown) onClose();
  });
  useBackPress(() => {
    if (leaving || onBack) return !leaving && onBack?.() === true;
    onClose();
    return true;
  });

  const room = floor - insets.top;
  const stops = stopHeights(snapPoints, whole, room);
  const isAlone = stops.length <= 1;
  const scrolled = useScrolledHeight(stops[0] ?? room - PAGE_IN_SIGHT);
  const fits = isAlone && scrolled.scrolls === false;
  const isLow = fits && room < ROOM_FOR_BUTTONS;
  const heights = isAlone ? [fits ? drawnHeight : scrolled.height] : stops;
  const gone = Math.max(...heights);
  const places = heights.map((height) => floor - whole + gone - height);
  const place = places[stop] ?? places[0] ?? 0;
  const up = place - Math.min(place, ...places);

  useEffect(() => {
    resting.stopAnimation((now) => {
      // A hidden sheet begins at the screen's edge, so that low sheets appear as soon as high ones.
      if (gone > 0 && now > gone) resting.setValue(gone);
      const way = leaving ? slide(resting, gone, SHEET_LEAVE_TIME) : slide(resting, place, OPEN_TIME);
      way.start(({ finished }) => finished && setSettled(true));
    });
  }, [leaving, gone, place, resting]);

  const release = (distance: number, velocity: number) => {
    const left = place + giveWay(distance, up, dismissOnPanDown);
    resting.setValue(left);
    drag.setValue(0);
    const next = nextStop(left, velocity, places, gone, dismissOnPanDown);
    if (next < 0) {
      onClose();
      return;
    }
    setStop(next);
    slide(resting, places[next] ?? place, OPEN_TIME).start();
  };
  const position = Animated.add(
    resting,
    drag.interpolate({
      inputRange: [-whole, -up, 0, whole],
      outputRange: [-up, -up, 0, giveWay(whole, up, dismissOnPanDown)],
    }),
  );
  const dimming = position.interpolate({ inputRange: [place, gone + 1], outputRange: [1, 0], extrapolate: 'clamp' });
  const dragging = { drag, upward: up > 0, onRelease: release };

  return (
    <View style={StyleSheet.absoluteFill} pointerEvents="box-none" onLayout={onLayout}>
      {enableBackdrop && (
        // The second tap of a double tap must not close the sheet that the first one opened.
        <Backdrop opacity={dimming} onPress={settled && closesByTap ? onClose : undefined} />
      )}
      <Animated.View
        role="dialog"
        aria-modal={enableBackdrop}
        accessibilityViewIsModal={enableBackdrop}
        aria-labelledby={titleId}
        tabIndex={-1}
        testID={overlayIds.sheet}
        // The sheet stands on its lower edge, so that its buttons stay in place when the content grows. It goes on
        // below the screen, for a user who pulls it up.
        style={[
          styles.sheet,
          { bottom: -whole, height: fits ? undefined : gone + whole, paddingBottom: whole },
          { transform: [{ translateY: position }] },
        ]}
      >
        <View
          style={fits ? { maxHeight: room - (isLow ? GAP : PAGE_IN_SIGHT) } : { height: heights[stop] ?? heights[0] }}
          onLayout={({ nativeEvent }) => setDrawnHeight(nativeEvent.layout.height)}
        >
          <DragArea {...dragging} enabled={enableHandlePanningGesture} style={styles.handle}>
            <View style={styles.bar} testID={overlayIds.sheetHandle} />
          </DragArea>
          <DragArea
            {...dragging}
            enabled={enableContentPanningGesture}
            holdsContent
            scrolls={isLow}
            style={styles.content}
          >
            <TitleContext value={titleId}>
              <OwnScrollContext value={scrolled.content}>{children}</OwnScrollContext>
            </TitleContext>
          </DragArea>
        </View>
      </Animated.View>
    </View>
  );
}
