import type { ViewInstance } from 'react-native';

export type Focused = object | null;

/** Nothing has it while the page itself does. */
export const focusedNow = (): Focused => (document.activeElement === document.body ? null : document.activeElement);

/** Moves the keyboard's focus to a layer's dialog, unless one of its inputs has taken it already. */
export function focusInside(layer: ViewInstance | null): void {
  if (!(layer instanceof HTMLElement) || layer.contains(document.activeElement)) return;
  layer.querySelector<HTMLElement>('[role$="dialog"]')?.focus({ preventScroll: true });
}

/**
 * Text and pages can take the focus from the app, until the next press of the mouse: a page that was focused by it would
 * keep the keys from scrolling its list.
 */
function giveFocus(view: HTMLElement): void {
  if (!view.hasAttribute('tabindex') && view.tabIndex < 0) {
    view.tabIndex = -1;
    const takeBack = () => view.removeAttribute('tabindex');
    window.addEventListener('mousedown', takeBack, { capture: true, once: true });
  }
  view.focus({ preventScroll: true });
}

/** What told last of something new, */
let told: HTMLElement | undefined;
/** and what will, once an open layer before it has gone. */
let awaited: HTMLElement | undefined;

/**
 * Moves the focus to what tells of a new page, unless somebody has moved on since `before`, or a field of the page has
 * taken it. Behind an open layer nothing can have it: it comes once the layer has gone.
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

/**
 * Hands the focus on from a button that goes because of what it did. Only Chromium tells of what is removed: there the
 * page takes the focus by itself.
 */
export function leaveFocus(button: ViewInstance | null): void {
  if (told && button instanceof HTMLElement && button === document.activeElement) giveFocus(told);
}

const isSeen = (element: HTMLElement): boolean =>
  element.getClientRects().length > 0 && getComputedStyle(element).visibility === 'visible';

/** Whether the user's last key only led on: to the next button, or along the page. */
let hasMovedOn = false;
const noteDeed = (event: Event) => {
  hasMovedOn = event instanceof KeyboardEvent && /^(Tab|Arrow|Page|Home|End)/.test(event.key);
};
window.addEventListener('click', noteDeed, true);
window.addEventListener('keydown', noteDeed, true);

/**
 * Gives the focus of what is removed or hidden to its page. A heading that comes a moment later may still have it. What
 * goes by itself, such as an order that is filled or a row that is scrolled away, leaves it to the browser, where Tab
 * goes on from there.
 */
window.addEventListener('focusout', ({ target, relatedTarget }) => {
  if (hasMovedOn || relatedTarget || !(target instanceof HTMLElement) || target.closest('[data-scrolled-away]')) return;
  // What is about to be removed still stands in its page.
  const page = target.closest<HTMLElement>('[role="tabpanel"], main');
  queueMicrotask(() => {
    if (!page || document.activeElement !== document.body || isSeen(target) || !isSeen(page)) return;
    if (!told || !page.contains(told) || !isSeen(told)) told = page;
    giveFocus(told);
  });
});

/**
 * Gives the focus back to the first of these that can take it, unless something else has it by now. Where all have gone
 * the page takes it.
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
 * Moves the focus to the place on a page that somebody has come back to. Where the place has gone the page takes it, as
 * it does from now on, and also in place of a field: a phone would open its keyboard.
 */
export function focusPlace(page: ViewInstance | null, place: Focused): void {
  if (!(page instanceof HTMLElement) || !(place instanceof HTMLElement)) return;
  told = page;
  giveFocus(page.contains(place) && !place.matches('input, textarea') ? place : page);
}

/**
 * For the blur of a field: whoever has only looked at another window types on in it. Browsers keep to themselves what
 * takes the focus meanwhile, such as a question that opens: that is told once people are back.
 */
export function whenLeft({ target }: { target: unknown }, tell: () => void): void {
  const isLeft = () => target !== document.activeElement;
  if (isLeft()) tell();
  else window.addEventListener('focus', () => isLeft() && tell(), { once: true });
}

/** Scrolls what is being edited into view: the browser has done so before the page made room for the keyboard. */
export const showFocused = (): void => document.activeElement?.scrollIntoView({ block: 'nearest' });

/** How far keys scroll: by lines, and by a share of what is seen. */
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

/** Browsers round heights, above all on pages that are shown larger: one point is no content. */
const scrolls = (box: Element): boolean =>
  box.scrollHeight > box.clientHeight + 1 && /auto|scroll/.test(getComputedStyle(box).overflowY);

const isInList = (element: Element | null, page: Element): boolean =>
  element !== null && page.contains(element) && (scrolls(element) || isInList(element.parentElement, page));

/** Some lists of a page wait beside the screen, or in a tab that isn't open. */
function isInSight(box: Element): boolean {
  const { left, top, width, height } = box.getBoundingClientRect();
  return document.elementsFromPoint(left + width / 2, top + height / 2).includes(box);
}

/** The largest list of a page. A wheel is none: it would turn to another value. */
function listOf(page: Element): Element | undefined {
  const size = (box: Element) => box.clientWidth * box.clientHeight;
  return [...page.querySelectorAll('div:not([role="radiogroup"])')]
    .filter((box) => scrolls(box) && isInSight(box))
    .sort((one, other) => size(other) - size(one))[0];
}

/** While nothing has the focus, browsers scroll what was pressed last. */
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
