import { useEffect, useRef } from 'react';
import { ScrollView, View, type ViewInstance, type ViewStyle } from 'react-native';
import { followFinger, isScrolled } from '../followFinger';
import type { DragAreaProps, SheetScrollProps } from './DragArea';
import { useOwnScroll } from './useOwnScroll';

const grab = { cursor: 'grab', userSelect: 'none' } as unknown as ViewStyle;

export function DragArea({ enabled, drag, upward, holdsContent = false, onRelease, style, children }: DragAreaProps) {
  const area = useRef<ViewInstance>(null);
  const latest = useRef({ upward, onRelease });
  useEffect(() => {
    latest.current = { upward, onRelease };
  });
  useEffect(() => {
    const node: unknown = area.current;
    if (!enabled || !(node instanceof HTMLElement)) return;
    return followFinger(node, {
      byMouse: !holdsContent,
      mayTake: (target, distance) => (distance > 0 || latest.current.upward) && !isScrolled(target, node),
      onMove: (distance) => drag.setValue(distance),
      onRelease: (distance, velocity) => latest.current.onRelease(distance, velocity),
    });
  }, [enabled, holdsContent, drag]);
  return (
    <View ref={area} style={[style, enabled && !holdsContent && grab]}>
      {children}
    </View>
  );
}

const contained = { overscrollBehavior: 'contain' } as unknown as ViewStyle;

export function SheetScrollView({ fits = false, style, ...props }: SheetScrollProps) {
  const sizes = useOwnScroll(!fits, props);
  return <ScrollView keyboardShouldPersistTaps="handled" {...props} {...sizes} style={[contained, style]} />;
}
