import { useEffect, useRef } from 'react';
import { ScrollView, type ScrollViewProps, View, type ViewStyle } from 'react-native';
import type { DragAreaProps } from './DragArea';

/** Less than this may still be a tap. */
const TAP = 3;
/** The finger's speed is that of its last tenth of a second. */
const RECENT = 100;

interface Rules {
  mayTake: (target: EventTarget | null, distance: number) => boolean;
  byMouse: boolean;
  onMove: (distance: number) => void;
  onRelease: (distance: number, velocity: number) => void;
}

interface Point {
  x: number;
  y: number;
  time: number;
}

/** Follows one finger, or the mouse, that drags up or down; other moves stay the browser's. */
function followFinger(node: HTMLElement, rules: Rules): () => void {
  let path: Point[] = [];
  let taken = false;

  const begin = (x: number, y: number) => {
    path = [{ x, y, time: performance.now() }];
    taken = false;
  };
  const move = (x: number, y: number, event: Event) => {
    const start = path[0];
    if (!start) return;
    const [across, down] = [x - start.x, y - start.y];
    if (!taken) {
      if (Math.hypot(across, down) < TAP) return;
      taken = Math.abs(down) > Math.abs(across) && rules.mayTake(event.target, down);
      if (!taken) path = [];
    }
    if (!taken) return;
    if (event.cancelable) event.preventDefault();
    path.push({ x, y, time: performance.now() });
    rules.onMove(down);
  };
  const end = () => {
    const [start, last] = [path[0], path.at(-1)];
    path = path.filter(({ time }) => performance.now() - time < RECENT);
    const recent = path[0];
    if (taken && start && last) {
      const passed = recent ? last.time - recent.time : 0;
      rules.onRelease(last.y - start.y, recent && passed > 0 ? ((last.y - recent.y) * 1000) / passed : 0);
    }
    path = [];
    taken = false;
  };

  const stop = new AbortController();
  const { signal } = stop;
  node.addEventListener('touchstart', ({ touches: [first] }) => first && begin(first.clientX, first.clientY), {
    signal,
    passive: true,
  });
  // Not passive: a taken move must not scroll as well.
  node.addEventListener(
    'touchmove',
    (event) => {
      const [first] = event.touches;
      if (first) move(first.clientX, first.clientY, event);
    },
    { signal, passive: false },
  );
  node.addEventListener('touchend', end, { signal });
  node.addEventListener('touchcancel', end, { signal });
  if (rules.byMouse) {
    const ofMouse = (handle: (event: PointerEvent) => void) => (event: PointerEvent) => {
      if (event.pointerType !== 'touch') handle(event);
    };
    const press = ofMouse((event) => {
      if (event.button !== 0) return;
      node.setPointerCapture(event.pointerId);
      begin(event.clientX, event.clientY);
    });
    node.addEventListener('pointerdown', press, { signal });
    node.addEventListener(
      'pointermove',
      ofMouse((event) => move(event.clientX, event.clientY, event)),
      { signal },
    );
    node.addEventListener('pointerup', ofMouse(end), { signal });
    node.addEventListener('pointercancel', ofMouse(end), { signal });
  }
  return () => stop.abort();
}

function isScrolled(from: EventTarget | null, within: HTMLElement): boolean {
  let element = from instanceof Element ? from : null;
  for (; element && element !== within; element = element.parentElement) if (element.scrollTop > 0) return true;
  return false;
}

const grab = { cursor: 'grab', userSelect: 'none' } as unknown as ViewStyle;

export function DragArea({ enabled, drag, upward, holdsContent = false, onRelease, style, children }: DragAreaProps) {
  const area = useRef<View>(null);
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

export function SheetScrollView({ style, ...props }: ScrollViewProps) {
  return <ScrollView keyboardShouldPersistTaps="handled" {...props} style={[contained, style]} />;
}
