import type { KeyboardEvent } from 'react';
import { Platform } from 'react-native';

/** Role of the element around the choices that the arrow keys move between. */
const GROUPS: Readonly<Record<string, string>> = { radio: 'radiogroup', tab: 'tablist', menuitem: 'menu' };
const STEPS: Readonly<Record<string, number>> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

function moveFocus(element: HTMLElement, role: string, step: number): boolean {
  const group = GROUPS[role] && element.closest(`[role=${GROUPS[role]}]`);
  if (!group) return false;
  const choices = [...group.querySelectorAll<HTMLElement>(`[role=${role}]:not([aria-disabled=true])`)];
  choices.at((choices.indexOf(element) + step) % choices.length)?.focus();
  return true;
}

/**
 * Whether none of Alt, Ctrl and Command is held. Combinations with these keys are the browser's own, such as Alt with
 * an arrow to go back.
 */
const isAlone = ({ altKey, ctrlKey, metaKey }: KeyboardEvent): boolean => !altKey && !ctrlKey && !metaKey;

function onKeyDownCapture(event: KeyboardEvent<HTMLElement>): void {
  const { key, currentTarget: element, target, repeat } = event;
  const role = element.getAttribute('role') ?? '';
  if (target !== element) return;
  const isPress = role === 'link' ? key === 'Enter' : key === ' ' && role !== 'button';
  const step = isAlone(event) && STEPS[key];
  if (isPress && !repeat) element.click();
  if (!isPress && !(step && moveFocus(element, role, step))) return;
  event.preventDefault();
  event.stopPropagation();
}

/**
 * Keys that press things in a browser. Without this, Space only presses buttons, and no key opens a link without an
 * address. Arrows only move between choices: some choices close their sheet, so they need a press.
 */
export const pressKeys: object = Platform.OS === 'web' ? { onKeyDownCapture } : {};

const isMenuKey = ({ key, shiftKey }: KeyboardEvent): boolean => key === 'ContextMenu' || (shiftKey && key === 'F10');

/** Keys for a button that reacts to a long press: the key that opens menus does the same. */
export const holdKeys = (onLongPress: (event: never) => void): object =>
  Platform.OS === 'web'
    ? {
        'aria-keyshortcuts': 'Shift+F10',
        onKeyDownCapture: (event: KeyboardEvent<HTMLElement>) => {
          if (!isMenuKey(event)) return onKeyDownCapture(event);
          event.preventDefault();
          onLongPress(event as never);
        },
      }
    : {};

/**
 * Arrow keys that choose at once, such as on a wheel of values. `step` gets the way to the next value: 1 or -1. Other keys
 * don't scroll there: the value would follow late, and Enter would press the one that was left.
 */
export const stepKeys = (step: (way: number) => void): object =>
  Platform.OS === 'web'
    ? {
        onKeyDownCapture: (event: KeyboardEvent) => {
          const way = STEPS[event.key];
          if (!isAlone(event) || !(way || /^(Home|End|Page)/.test(event.key))) return;
          event.preventDefault();
          event.stopPropagation();
          if (way) step(way);
        },
      }
    : {};

/** Keys for a part that they can move, such as a slider. `move` answers whether it knows the key. */
export const moveKeys = (move: (key: string) => boolean): object =>
  Platform.OS === 'web'
    ? { onKeyDown: (event: KeyboardEvent) => isAlone(event) && move(event.key) && event.preventDefault() }
    : {};
