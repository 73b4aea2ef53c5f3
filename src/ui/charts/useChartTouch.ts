import { useRef } from 'react';
import {
  type AccessibilityActionEvent,
  type GestureResponderEvent,
  Platform,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { moveKeys } from '../buttons/pressKeys';

/** Horizontal distance after which a moving finger belongs to the chart, not to the page's scrolling. */
const MARGIN = 6;
const STEPS: Readonly<Record<string, number>> = { ArrowRight: 1, ArrowLeft: -1, increment: 1, decrement: -1 };

const browserStyle = { touchAction: 'pan-y', userSelect: 'none' } as unknown as ViewStyle;
/** Style of the view that takes the chart's touches. */
export const touchedChart: ViewStyle = Platform.OS === 'web' ? browserStyle : {};

interface Options {
  count: number;
  /** Index of the marked point. */
  selected: number | undefined;
  /** Answers the index of the point nearest to a horizontal position in the chart. */
  nearest: (x: number) => number;
  /** Text that screen readers say for a point: the marked one, or the last one while none is marked. */
  tell: (index: number) => string;
  onSelect: (index: number) => void;
  onRelease?: () => void;
}

/** Lets the user select a point of a chart: with a finger, with the arrow keys, or with a screen reader. */
export function useChartTouch({ count, selected, nearest, tell, onSelect, onRelease }: Options): ViewProps {
  const start = useRef({ pageX: 0, left: 0 });
  const current = selected ?? count - 1;
  const select = (index: number) => onSelect(Math.min(Math.max(index, 0), count - 1));
  const follow = ({ nativeEvent: { pageX } }: GestureResponderEvent) => select(nearest(pageX - start.current.left));
  const step = (key: string): boolean => {
    const by = STEPS[key];
    if (by === undefined) return false;
    select(current + by);
    return true;
  };
  return {
    accessible: true,
    focusable: true,
    accessibilityRole: 'adjustable',
    'aria-valuemin': 0,
    'aria-valuemax': count - 1,
    'aria-valuenow': current,
    'aria-valuetext': tell(current),
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) => step(nativeEvent.actionName),
    onStartShouldSetResponder: () => true,
    // A finger that moves up or down scrolls the page instead.
    onResponderTerminationRequest: ({ nativeEvent: { pageX } }) => Math.abs(pageX - start.current.pageX) < MARGIN,
    onResponderGrant: (event) => {
      const { pageX, locationX } = event.nativeEvent;
      start.current = { pageX, left: pageX - locationX };
      follow(event);
    },
    onResponderMove: follow,
    onResponderRelease: onRelease,
    onResponderTerminate: onRelease,
    onBlur: onRelease,
    ...moveKeys(step),
  };
}
