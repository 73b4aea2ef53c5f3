/** Place of a finger or the mouse, in the fields that the chart reads. */
interface Pointed {
  clientX: number;
  clientY: number;
  pageX: number;
  pageY: number;
}

/**
 * Changes a place to what it would be in an upright chart: the chart doesn't know that it is turned. Safari may hand out
 * the same touch for a whole drag. Its prototype then tells where the finger is, whatever was set before.
 */
function turnBack(point: Pointed, box: HTMLElement): void {
  const { left, top, right } = box.getBoundingClientRect();
  const real = (name: keyof Pointed): number => Reflect.get(Object.getPrototypeOf(point), name, point);
  const [x, y] = [left + real('clientY') - top, top + right - real('clientX')];
  const places = { clientX: x, clientY: y, pageX: x, pageY: y };
  for (const [name, value] of Object.entries(places)) Object.defineProperty(point, name, { value, configurable: true });
}

const POINTED = ['touchstart', 'touchmove', 'touchend', 'mousedown', 'mousemove', 'mouseup', 'wheel'] as const;

/** Makes touches work on a chart that is turned clockwise by 90 degrees. */
export function readTurned(box: HTMLElement): () => void {
  const read = (event: Event) => {
    if (!(event.target instanceof Node && box.contains(event.target))) return;
    if (event instanceof MouseEvent) return turnBack(event, box);
    const { touches, changedTouches } = event as TouchEvent;
    for (const touch of new Set([...touches, ...changedTouches])) turnBack(touch, box);
  };
  for (const name of POINTED) document.addEventListener(name, read, { capture: true, passive: true });
  return () => {
    for (const name of POINTED) document.removeEventListener(name, read, { capture: true });
  };
}

/** Distance from which on the chart takes a touch for a drag. */
const DRAG = 5;
/**
 * How long a finger has to rest until the chart shows its cross (ms). The finger then moves the cross up and down, too.
 */
const REST = 500;

/** Leaves vertical drags and the mouse wheel to the page around the chart. The chart would take them all. */
export function sharePageScroll(box: HTMLElement): () => void {
  Object.assign(box.style, { touchAction: 'pan-y', overscrollBehavior: 'auto' });
  let start: { x: number; y: number; time: number } | undefined;
  let isScroll: boolean | undefined;
  const onStart = (event: TouchEvent) => {
    const [touch] = event.touches;
    start = touch && { x: touch.clientX, y: touch.clientY, time: event.timeStamp };
    isScroll = event.touches.length > 1 ? false : undefined;
  };
  const onMove = (event: TouchEvent) => {
    const [touch] = event.touches;
    if (!touch || !start) return;
    const [x, y] = [Math.abs(touch.clientX - start.x), Math.abs(touch.clientY - start.y)];
    if (isScroll === undefined && x + y >= DRAG) isScroll = y > x && event.timeStamp - start.time < REST;
    if (isScroll) event.stopPropagation();
  };
  // When the page scrolls, the browser cancels the touch. The chart doesn't know canceled touches: without an end, it
  // would ignore all further ones.
  const onCancel = ({ changedTouches, target }: TouchEvent) =>
    target?.dispatchEvent(new TouchEvent('touchend', { changedTouches: [...changedTouches], bubbles: true }));
  // The wheel zooms the chart while the control key is held, which is also how touch pads report two fingers.
  const onWheel = (event: WheelEvent) => {
    if (!event.ctrlKey && Math.abs(event.deltaY) > Math.abs(event.deltaX)) event.stopPropagation();
  };
  box.addEventListener('wheel', onWheel, { capture: true, passive: true });
  box.addEventListener('touchstart', onStart, { capture: true, passive: true });
  box.addEventListener('touchmove', onMove, { capture: true, passive: true });
  box.addEventListener('touchcancel', onCancel);
  return () => {
    box.removeEventListener('wheel', onWheel, { capture: true });
    box.removeEventListener('touchstart', onStart, { capture: true });
    box.removeEventListener('touchmove', onMove, { capture: true });
    box.removeEventListener('touchcancel', onCancel);
  };
}
