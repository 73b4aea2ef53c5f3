/** What the chart reads where a finger or the mouse is. */
interface Pointed {
  clientX: number;
  clientY: number;
  pageX: number;
  pageY: number;
}

/** The chart knows nothing of being turned: it gets each place as if it stood upright. */
function turnBack(point: Pointed, box: HTMLElement): void {
  const { left, top, right } = box.getBoundingClientRect();
  const [x, y] = [left + point.clientY - top, top + right - point.clientX];
  const places = { clientX: x, clientY: y, pageX: x, pageY: y };
  for (const [name, value] of Object.entries(places)) Object.defineProperty(point, name, { value });
}

const POINTED = ['touchstart', 'touchmove', 'touchend', 'mousedown', 'mousemove', 'mouseup', 'wheel'] as const;

/** For a chart that lies on its side, turned clockwise by a quarter. */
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

/** The chart takes a finger as one that drags from here on. */
const DRAG = 5;
/** A finger that has rested so long (ms) brings the chart's cross, and moves it up and down too. */
const REST = 500;

/** Leaves upright drags and the mouse wheel to the page around the chart, which would take them all. */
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
  // When the page scrolls, the browser takes the finger away. The chart waits for its end and is deaf until then.
  const onCancel = ({ changedTouches, target }: TouchEvent) =>
    target?.dispatchEvent(new TouchEvent('touchend', { changedTouches: [...changedTouches], bubbles: true }));
  // With the control key, which is also how touch pads tell of two fingers, the wheel zooms the chart.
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
