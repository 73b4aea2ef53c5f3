import { createContext, useContext, useEffect, useRef } from 'react';
import { type LayoutChangeEvent, ScrollView, View, type ViewInstance, type ViewStyle } from 'react-native';
import { followFinger, isScrolled } from '../followFinger';
import type { DragAreaProps, SheetScrollProps } from './DragArea';
import { useOwnScroll } from './useOwnScroll';

const grab = { cursor: 'grab', userSelect: 'none' } as unknown as ViewStyle;
const contained = { overscrollBehavior: 'contain' } as unknown as ViewStyle;
/** Style of an area that scrolls. In a block, unlike in a column, the content keeps its height. */
const scrolling = { display: 'block', overflowY: 'auto', ...contained } as unknown as ViewStyle;
/** Style of a scroll view in such an area: as a scroller it would stop the mouse wheel, even with nothing to scroll. */
const still = { overflowX: 'visible', overflowY: 'visible' } as unknown as ViewStyle;

const AreaScrollsContext = createContext(false);

export function DragArea({
  enabled,
  drag,
  upward,
  holdsContent = false,
  scrolls = false,
  onRelease,
  style,
  children,
}: DragAreaProps) {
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
      mayTake: (target, distance) =>
        (distance > 0 || latest.current.upward) && !node.scrollTop && !isScrolled(target, node),
      onMove: (distance) => drag.setValue(distance),
      onRelease: (distance, velocity) => latest.current.onRelease(distance, velocity),
    });
  }, [enabled, holdsContent, drag]);
  return (
    <View
      ref={area}
      style={[style, enabled && !holdsContent && grab, scrolls && scrolling]}
      onLayout={() => scrolls && showField(area.current)}
    >
      <AreaScrollsContext value={scrolls}>{children}</AreaScrollsContext>
    </View>
  );
}

/** Room around a field that is scrolled into view, for its frame. */
const SPACE = 6;

/**
 * Scrolls a field that is being filled in back into view: a keyboard that opens leaves the sheet less room. Only `view`
 * scrolls: the browser's own way moves the whole page, too, while the sheet is still on its way up.
 */
function showField(view: unknown): void {
  const field = document.activeElement;
  if (!(view instanceof HTMLElement) || !field?.matches('input, textarea') || !view.contains(field)) return;
  const [{ top, bottom }, frame] = [field.getBoundingClientRect(), view.getBoundingClientRect()];
  view.scrollTop += Math.max(bottom + SPACE - frame.bottom, Math.min(0, top - SPACE - frame.top));
}

export function SheetScrollView({ fits = false, style, ...props }: SheetScrollProps) {
  const areaScrolls = useContext(AreaScrollsContext);
  const { onLayout, ...sizes } = useOwnScroll(!fits, props);
  const follow = (event: LayoutChangeEvent) => {
    onLayout?.(event);
    if ('target' in event.nativeEvent) showField(event.nativeEvent.target);
  };
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      {...props}
      {...sizes}
      style={[contained, style, areaScrolls && still]}
      onLayout={follow}
    />
  );
}
