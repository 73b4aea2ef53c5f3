import type { ViewInstance } from 'react-native';

export type Focused = object | null;

/** Element that has the keyboard's focus; null while only the page as a whole has it. */
export const focusedNow = (): Focused => (document.activeElement === document.body ? null : document.activeElement);

/**
 * Whether the keyboard has led the focus to a row of a long list. After a press of the mouse, this is false, and also
 * when the focus has only come back to the row with its page.
 */
export const isRowFocused = (): boolean =>
  hasMovedOn && document.querySelector('[data-scrolled-away] :focus-visible') !== null;

/** Moves the keyboard's focus to a layer's dialog, unless one of its inputs has taken it already. */
export function focusInside(layer: ViewInstance | null): void {
  if (!(layer instanceof HTMLElement) || layer.contains(document.activeElement)) return;
  layer.querySelector<HTMLElement>('[role$="dialog"]')?.focus({ preventScroll: true });
}

/**
 * Gives the focus to a view. Texts and pages can take it only until the next press of the mouse: that press would
 * otherwise focus the page, and keep the keys from scrolling its list.
 */
function giveFocus(view: HTMLElement): void {
  if (!view.hasAttribute('tabindex') && view.tabIndex < 0) {
    view.tabIndex = -1;
    const takeBack = () => view.removeAttribute('tabindex');
    window.addEventListener('mousedown', takeBack, { capture: true, once: true });
  }
  view.focus({ preventScroll: true });
}

/**
 * The last view that announced something new, such as the title of a page, or the page itself. It takes the focus of
 * elements that are removed.
 */
let told: HTMLElement | undefined;
/** View that announces something new behind an open layer. It gets the focus once the layer has closed. */
let awaited: HTMLElement | undefined;

/**
 * Moves the focus to a view that announces something new, such as the title of a page, unless the user has moved the
 * focus since `before`, or a field of the page has taken it. A view behind an open layer gets the focus once the layer
 * has closed.
 */
export function focusFirst(view: ViewInstance | null, before: Focused): () => void {
  if (!(view instanceof HTMLElement)) return () => {};
  const holder = document.activeElement;
  if (view.closest('[inert]')) awaited = view;
  else if (holder === document.body || holder === before || holder === told) {
    giveFocus(view);
    told = view;
  }
  return () => {
    if (awaited === view) awaited = undefined;
  };
}

/** Moves the focus to a main page, unless it is on that page, or on the tabs below, already. */
export function focusMainPage(page: ViewInstance | null): (() => void) | undefined {
  if (!(page instanceof HTMLElement)) return;
  const holder = document.activeElement;
  const all = page.closest('main');
  const isThere = holder !== all && all?.contains(holder) && holder && getComputedStyle(holder).visibility !== 'hidden';
  const withdraw = isThere ? undefined : focusFirst(page, holder);
  told = page;
  return withdraw;
}

const isSeen = (element: HTMLElement): boolean =>
  element.getClientRects().length > 0 && getComputedStyle(element).visibility === 'visible';

const MODIFIERS = ['Control', 'Shift', 'Alt', 'AltGraph', 'Meta', 'CapsLock'];

/**
 * Whether the user's last press was of a key that only moves the focus or scrolls the page. With Alt or Meta, such keys
 * do something else, such as go back. Keys that only change others don't count: Ctrl alone silences screen readers.
 */
let hasMovedOn = false;
const noteDeed = (event: Event) => {
  if (event instanceof KeyboardEvent && MODIFIERS.includes(event.key)) return;
  hasMovedOn =
    event instanceof KeyboardEvent && !event.altKey && !event.metaKey && /^(Tab|Arrow|Page|Home|End)/.test(event.key);
};
window.addEventListener('click', noteDeed, true);
window.addEventListener('keydown', noteDeed, true);

/** Element that has the focus, unless it stands in a list that takes out rows as they are scrolled away. */
let focused: HTMLElement | undefined;
/** Page around `focused`. A removed element no longer leads to its page. */
let pageOfFocused: HTMLElement | null | undefined;
window.addEventListener('focusin', ({ target }) => {
  focused = target instanceof HTMLElement && !target.closest('[data-scrolled-away]') ? target : undefined;
  pageOfFocused = focused?.closest<HTMLElement>('[role="tabpanel"], main');
});

/**
 * Gives the focus to the page when the element that had it was removed or hidden. A heading that appears a moment later
 * can still take it over. The focus is left to the browser, where Tab goes on from the same place, for a row that is
 * scrolled away, and for what goes after a key that only moves the focus or scrolls: that went by itself, such as an
 * order that is filled.
 */
function handOn(): void {
  if (!focused || document.activeElement !== document.body) return;
  const isStillThere = isSeen(focused);
  focused = undefined;
  if (isStillThere || hasMovedOn || !pageOfFocused || !isSeen(pageOfFocused)) return;
  if (!told || !pageOfFocused.contains(told) || !isSeen(told)) told = pageOfFocused;
  giveFocus(told);
}
// All browsers send `focusout` for an element that is hidden, but only Chromium for one that is removed.
window.addEventListener('focusout', () => queueMicrotask(handOn));
new MutationObserver(handOn).observe(document, { childList: true, subtree: true });

/**
 * Gives the focus back to the first of the `openers` that can take it, unless something else has the focus by now. If
 * all of them have gone, the page takes it.
 */
export function focusAgain(openers: readonly Focused[]): void {
  const candidates = [awaited, ...openers, told];
  if (!awaited?.closest('[inert]')) awaited = undefined;
  const holder = document.activeElement;
  if (holder && holder !== document.body && !holder.closest('[inert]')) return;
  for (const element of candidates) {
    if (!(element instanceof HTMLElement) || !element.isConnected || element.closest('[inert]')) continue;
    giveFocus(element);
    return;
  }
}

/**
 * Moves the focus to the element that the user pressed last on a page, when they come back to that page. The page
 * itself takes the focus if the element has gone, or is a field: a phone would open its keyboard. From then on, the
 * page also takes the focus of elements that are removed.
 */
export function focusPlace(page: ViewInstance | null, place: Focused): void {
  if (!(page instanceof HTMLElement) || !(place instanceof HTMLElement)) return;
  told = page;
  giveFocus(page.contains(place) && !place.matches('input, textarea') ? place : page);
}

/**
 * Calls `tell` when the user has left a field. A look at another window doesn't count: the user goes on typing
 * afterwards. If something else takes the focus meanwhile, such as a question that opens, browsers don't report that:
 * `tell` is then called when the user comes back.
 */
export function whenLeft({ target }: { target: unknown }, tell: () => void): void {
  const isLeft = () => target !== document.activeElement;
  if (isLeft()) tell();
  else window.addEventListener('focus', () => isLeft() && tell(), { once: true });
}

/** Scrolls what is being edited into view: the browser has done so before the page made room for the keyboard. */
export function showFocused(): void {
  document.activeElement?.scrollIntoView({ block: 'nearest' });
}

/**
 * Distance that an arrow key scrolls, in points. `SCREEN` is the part of the visible height that "page up" and "page
 * down" scroll.
 */
const LINE = 40;
const SCREEN = 0.875;

const STEPS: Readonly<Record<string, (list: Element) => number>> = {
  ArrowDown: () => LINE,
  ArrowUp: () => -LINE,
  PageDown: (list) => SCREEN * list.clientHeight,
  PageUp: (list) => -SCREEN * list.clientHeight,
  End: (list) => list.scrollHeight,
  Home: (list) => -list.scrollHeight,
};

/**
 * Whether a box has more content than it shows, and can scroll. A difference of one point doesn't count: browsers round
 * heights, above all on enlarged pages.
 */
const scrolls = (box: Element): boolean =>
  box.scrollHeight > box.clientHeight + 1 && /auto|scroll/.test(getComputedStyle(box).overflowY);

const isInList = (element: Element | null, page: Element): boolean =>
  element !== null && page.contains(element) && (scrolls(element) || isInList(element.parentElement, page));

/** Whether the user can see a box: some lists of a page wait beside the screen, or in a tab that isn't open. */
function isInSight(box: Element): boolean {
  const { left, top, width, height } = box.getBoundingClientRect();
  return document.elementsFromPoint(left + width / 2, top + height / 2).includes(box);
}

/**
 * The largest list that the user sees on a page. A wheel of values doesn't count: scrolling it would choose another
 * value.
 */
function listOf(page: Element): Element | undefined {
  const size = (box: Element) => box.clientWidth * box.clientHeight;
  return [...page.querySelectorAll('div:not([role="radiogroup"])')]
    .filter((box) => scrolls(box) && isInSight(box))
    .sort((one, other) => size(other) - size(one))[0];
}

/** Element that the mouse pressed last. While nothing has the focus, browsers scroll the list around it. */
let pressed: Element | null = null;
const keepPressed = ({ target }: MouseEvent) => {
  pressed = target instanceof Element ? target : null;
};
window.addEventListener('mousedown', keepPressed, true);

/**
 * Lets keys scroll the list of a page or a dialog from wherever the focus is, such as the title of one that has just
 * opened: browsers only scroll what lies around the focus.
 */
window.addEventListener('keydown', (event) => {
  const { key, target, defaultPrevented, altKey, ctrlKey, metaKey, shiftKey } = event;
  const step = STEPS[key];
  if (!step || defaultPrevented || altKey || ctrlKey || metaKey || shiftKey) return;
  if (!(target instanceof Element) || target.matches('input, textarea, select, [contenteditable]')) return;
  const page = [...document.querySelectorAll('main, [role$="dialog"]')].findLast((one) => !one.closest('[inert]'));
  if (!page || isInList(target === document.body ? pressed : target, page)) return;
  const list = listOf(page);
  if (!list) return;
  event.preventDefault();
  list.scrollTop += step(list);
});
