/** Less than this may still be a tap. */
const TAP = 3;
/** The finger's speed is that of its last tenth of a second. */
const RECENT = 100;

interface Rules {
  /** Whether a drag that begins at this element, up or down, is ours. */
  mayTake: (target: EventTarget | null, distance: number) => boolean;
  /** Also the mouse, which marks texts otherwise. */
  byMouse: boolean;
  /** Things inside can be clicked: the mouse is theirs until it drags. */
  hasClicks?: boolean;
  onMove: (distance: number) => void;
  onRelease: (distance: number, velocity: number) => void;
}

interface Point {
  x: number;
  y: number;
  time: number;
}

/** Follows one finger, or the mouse, that drags up or down; other moves stay the browser's. */
export function followFinger(node: HTMLElement, rules: Rules): () => void {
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
      if (!rules.hasClicks) node.setPointerCapture(event.pointerId);
      begin(event.clientX, event.clientY);
    });
    node.addEventListener('pointerdown', press, { signal });
    const drag = ofMouse((event) => {
      // Let go outside, before it was captured.
      if (event.buttons === 0) return end();
      move(event.clientX, event.clientY, event);
      if (taken) node.setPointerCapture(event.pointerId);
    });
    node.addEventListener('pointermove', drag, { signal });
    node.addEventListener('pointerup', ofMouse(end), { signal });
    node.addEventListener('pointercancel', ofMouse(end), { signal });
  }
  return () => stop.abort();
}

/** Whether something between the element and the one around it could still scroll up. */
export function isScrolled(from: EventTarget | null, within: HTMLElement): boolean {
  let element = from instanceof Element ? from : null;
  for (; element && element !== within; element = element.parentElement) if (element.scrollTop > 0) return true;
  return false;
}
