/**
 * Distance in points that a pointer may move between press and release, and still press the element where the press
 * began.
 */
const NEAR = 10;
/** Selects everything that can be pressed: the runtime gives it a place in the order of Tab. */
const PRESSABLE = 'button, [tabindex="0"]';

/**
 * Gives a press to the element where the press began, also when the page has moved under the pointer because something
 * above has come or gone. The browser would give the click to an element that holds both places, where it is lost.
 */
export function keepPresses(): void {
  let press: { target: HTMLElement | null; x: number; y: number } | undefined;
  const begin = ({ target, clientX: x, clientY: y }: PointerEvent) => {
    press = { target: target instanceof Element ? target.closest<HTMLElement>(PRESSABLE) : null, x, y };
  };
  const end = (event: MouseEvent) => {
    // Keys and scripts click without a pointer.
    if (!press?.target || !event.isTrusted || event.detail === 0) return;
    const { target, x, y } = press;
    press = undefined;
    const isOnTarget = event.target instanceof Node && target.contains(event.target);
    const hasMoved = Math.hypot(event.clientX - x, event.clientY - y) > NEAR;
    if (isOnTarget || hasMoved || target.getClientRects().length === 0) return;
    event.preventDefault();
    event.stopPropagation();
    target.click();
  };
  window.addEventListener('pointerdown', begin, true);
  window.addEventListener('click', end, true);
}
