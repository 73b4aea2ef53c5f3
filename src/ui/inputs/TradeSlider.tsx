import { useRef, useState } from 'react';
import {
  type AccessibilityActionEvent,
  type GestureResponderEvent,
  Platform,
  StyleSheet,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { moveKeys } from '../buttons/pressKeys';
import { useComponentSize } from '../layout/useComponentSize';
import { Text } from '../text/Text';
import { progressByKey, progressOf } from './sliderProgress';
import { inputIds } from './testIds';

export const TradeSliderType = { percentage: 'percentage', multipleX: 'multipleX', normal: 'normal' } as const;
export type TradeSliderType = (typeof TradeSliderType)[keyof typeof TradeSliderType];

const THUMB = 20;
/** Width of a thumb with a text on it. */
const WIDE_THUMB = 36;
/** Distance in points from which on a move is a drag. A shorter one may be a tap, or scroll the page. */
const DRAG = 4;

const browserStyle = { touchAction: 'pan-y', cursor: 'pointer', userSelect: 'none' } as unknown as ViewStyle;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { height: 24, width: '100%', justifyContent: 'center', ...(Platform.OS === 'web' ? browserStyle : {}) },
    reach: { position: 'absolute', top: -8, bottom: -8, left: 0, right: 0 },
    track: { height: 4, borderRadius: 2 },
    done: { height: 4, borderRadius: 2 },
    thumb: {
      position: 'absolute',
      width: THUMB,
      height: THUMB,
      borderRadius: THUMB / 2,
      borderWidth: 3,
      backgroundColor: theme.c_FFFFFF_2F1C13,
      boxShadow: '0 1px 4px #00000033',
    },
    wideThumb: {
      width: WIDE_THUMB,
      height: 24,
      borderRadius: 6,
      borderWidth: 1,
      alignItems: 'center',
      justifyContent: 'center',
    },
    thumbText: { fontSize: 11, lineHeight: 14, fontWeight: '700' },
  });

export interface SliderEvent {
  nativeEvent: { progress: number };
}

interface Props extends ViewProps {
  /** Position of the thumb, from 0 to 1. Without it, the thumb stays where the user left it. */
  progress?: number;
  onProgressChanged?: (event: SliderEvent) => void;
  mainColor: string;
  bgColor: string;
  /** Number of steps from one end of the slider to the other; 100 by default. */
  steps?: number;
  /** Text on the thumb, which screen readers also say. */
  thumbText?: string;
}

/** Position of the thumb: the one that the caller gives, except while the user drags it. */
function usePlace({ progress, onProgressChanged }: Props) {
  const [place, setPlace] = useState(0);
  const [isDragged, setDragged] = useState(false);
  const given = progress !== undefined && progress >= 0 ? Math.min(progress, 1) : undefined;
  if (!isDragged && given !== undefined && given !== place) setPlace(given);
  const move = (next: number) => {
    if (next === place) return;
    setPlace(next);
    onProgressChanged?.({ nativeEvent: { progress: next } });
  };
  return { place, move, setDragged };
}

/**
 * Moves the thumb with a finger or the mouse. A tap brings the thumb to it, a drag takes the thumb along. The page can
 * still be scrolled.
 */
function useDrag(
  { width, thumb, steps }: { width: number; thumb: number; steps?: number },
  { place, move, setDragged }: ReturnType<typeof usePlace>,
): ViewProps {
  const start = useRef({ pageX: 0, pageY: 0, offset: 0 });
  const dragging = useRef(false);
  const progressAt = (pageX: number) => progressOf((pageX - start.current.offset) / width, steps);
  const end = () => {
    dragging.current = false;
    setDragged(false);
  };
  return {
    onStartShouldSetResponder: () => width > 0,
    onResponderTerminationRequest: () => !dragging.current,
    onResponderGrant: ({ nativeEvent: { pageX, pageY, locationX } }: GestureResponderEvent) => {
      const fromThumb = locationX - thumb / 2 - place * width;
      const isOnThumb = Math.abs(fromThumb) <= thumb;
      const left = pageX - locationX + thumb / 2;
      start.current = { pageX, pageY, offset: isOnThumb ? left + fromThumb : left };
    },
    onResponderMove: ({ nativeEvent: { pageX, pageY } }) => {
      const across = Math.abs(pageX - start.current.pageX);
      if (!dragging.current && across >= DRAG && across > Math.abs(pageY - start.current.pageY)) {
        dragging.current = true;
        setDragged(true);
      }
      if (dragging.current) move(progressAt(pageX));
    },
    onResponderRelease: ({ nativeEvent: { pageX, pageY } }) => {
      const isTap = !dragging.current && Math.abs(pageY - start.current.pageY) < DRAG;
      if (isTap) move(progressAt(pageX));
      end();
    },
    onResponderTerminate: end,
  };
}

/** The slider below an amount field. Fingers, arrow keys and screen readers can move it. */
export function TradeSlider(props: Props) {
  const { progress, onProgressChanged, mainColor, bgColor, steps, thumbText, style, ...others } = props;
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [size, onLayout] = useComponentSize();
  const thumbWidth = thumbText === undefined ? THUMB : WIDE_THUMB;
  const width = Math.max(size.width - thumbWidth, 0);
  const thumb = usePlace(props);
  const drag = useDrag({ width, thumb: thumbWidth, steps }, thumb);
  const percent = Math.round(thumb.place * 100);

  const onKey = (key: string): boolean => {
    const next = progressByKey(key, thumb.place, steps);
    if (next !== undefined) thumb.move(next);
    return next !== undefined;
  };
  return (
    <View
      testID={inputIds.slider}
      accessible
      focusable
      accessibilityRole="adjustable"
      accessibilityLabel={$st('amount_slider')}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      aria-valuetext={thumbText ?? `${percent}%`}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }: AccessibilityActionEvent) =>
        onKey(nativeEvent.actionName === 'increment' ? 'ArrowUp' : 'ArrowDown')
      }
      {...others}
      {...drag}
      {...moveKeys(onKey)}
      style={[styles.row, style]}
      onLayout={onLayout}
    >
      <View style={styles.reach} />
      <View pointerEvents="none" style={[styles.track, { marginHorizontal: thumbWidth / 2, backgroundColor: bgColor }]}>
        <View style={[styles.done, { width: `${thumb.place * 100}%`, backgroundColor: mainColor }]} />
      </View>
      <View
        pointerEvents="none"
        style={[
          styles.thumb,
          thumbText !== undefined && styles.wideThumb,
          { left: thumb.place * width, borderColor: mainColor },
        ]}
      >
        {thumbText !== undefined && <Text style={[styles.thumbText, { color: mainColor }]}>{thumbText}</Text>}
      </View>
    </View>
  );
}
