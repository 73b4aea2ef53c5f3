/** Distance in pixels up to which a move may still be a tap. */
const TAP = 3;
/** Time in ms after which a finger that stands still counts as having no speed. */
const REST = 100;
/** Shortest time over which speed is measured (ms): single moves jump. */
const MEASURED = 40;

interface Rules {
  /** Whether to take over a drag, up or down, that begins at this element. */
  mayTake: (target: EventTarget | null, distance: number) => boolean;
  /** Whether the mouse can drag too. It then no longer marks texts. */
  byMouse: boolean;
  /** Whether parts inside can be clicked. They keep the mouse until it drags. */
  hasClicks?: boolean;
  onMove: (distance: number) => void;
  onRelease: (distance: number, velocity: number) => void;
}

type Position = Pick<Touch, 'clientX' | 'clientY'>;

interface Point {
  x: number;
  y: number;
  time: number;
}

function speedOf(path: readonly Point[], now: number): number {
  const last = path.at(-1);
  if (!last || now - last.time > REST) return 0;
  const earlier = path.findLast(({ time }) => last.time - time >= MEASURED) ?? path[0] ?? last;
  return last.time > earlier.time ? ((last.y - earlier.y) * 1000) / (last.time - earlier.time) : 0;
}

/** Follows one finger, or the mouse, that drags up or down. Other moves are left to the browser. */
export function followFinger(node: HTMLElement, rules: Rules): () => void {
  let path: Point[] = [];
  let taken = false;

  const begin = ({ timeStamp: time }: Event, { clientX: x, clientY: y }: Position) => {
    path = [{ x, y, time }];
    taken = false;
  };
  const move = (event: Event, { clientX: x, clientY: y }: Position) => {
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
    path.push({ x, y, time: event.timeStamp });
    rules.onMove(down);
  };
  const end = (event: Event) => {
    const [start, last] = [path[0], path.at(-1)];
    if (taken && start && last) rules.onRelease(last.y - start.y, speedOf(path, event.timeStamp));
    path = [];
    taken = false;
  };

  const stop = new AbortController();
  const { signal } = stop;
  const ofFinger = (handle: (event: Event, position: Position) => void) => (event: TouchEvent) => {
    const [first] = event.touches;
    if (first) handle(event, first);
  };
  node.addEventListener('touchstart', ofFinger(begin), { signal, passive: true });
  // Not passive, so that a drag that was taken over doesn't scroll the page as well.
  node.addEventListener('touchmove', ofFinger(move), { signal, passive: false });
  node.addEventListener('touchend', end, { signal });
  node.addEventListener('touchcancel', end, { signal });
  if (rules.byMouse) {
    const ofMouse = (handle: (event: PointerEvent) => void) => (event: PointerEvent) => {
      if (event.pointerType !== 'touch') handle(event);
    };
    const press = ofMouse((event) => {
      if (event.button !== 0) return;
      if (!rules.hasClicks) node.setPointerCapture(event.pointerId);
      begin(event, event);
    });
    node.addEventListener('pointerdown', press, { signal });
    const drag = ofMouse((event) => {
      // The mouse button was released outside, before the pointer was captured.
      if (event.buttons === 0) return end(event);
      move(event, event);
      if (taken) node.setPointerCapture(event.pointerId);
    });
    node.addEventListener('pointermove', drag, { signal });
    node.addEventListener('pointerup', ofMouse(end), { signal });
    node.addEventListener('pointercancel', ofMouse(end), { signal });
  }
  return () => stop.abort();
}

/** Whether `from`, or an element between it and `within`, is scrolled down and could still scroll up. */
export function isScrolled(from: EventTarget | null, within: HTMLElement): boolean {
  let element = from instanceof Element ? from : null;
  for (; element && element !== within; element = element.parentElement) if (element.scrollTop > 0) return true;
  return false;
}
