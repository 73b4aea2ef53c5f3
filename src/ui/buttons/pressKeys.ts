import type { KeyboardEvent } from 'react';
import { Platform } from 'react-native';

/** What holds the neighbours that the arrow keys lead to. */
const GROUPS: Readonly<Record<string, string>> = { radio: 'radiogroup', tab: 'tablist', menuitem: 'menu' };
const STEPS: Readonly<Record<string, number>> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 };

function moveFocus(element: HTMLElement, role: string, step: number): boolean {
  const group = GROUPS[role] && element.closest(`[role=${GROUPS[role]}]`);
  if (!group) return false;
  const choices = [...group.querySelectorAll<HTMLElement>(`[role=${role}]:not([aria-disabled=true])`)];
  choices.at((choices.indexOf(element) + step) % choices.length)?.focus();
  return true;
}

/** Alt and an arrow lead back, for example: such keys stay the browser's. */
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
 * The browser's keys for what can be pressed. The runtime hears Space for buttons only, and leaves links to the browser,
 * which opens none without an address. Arrows move between choices; only a press chooses, for some close their sheet.
 */
export const pressKeys: object = Platform.OS === 'web' ? { onKeyDownCapture } : {};

const isMenuKey = ({ key, shiftKey }: KeyboardEvent): boolean => key === 'ContextMenu' || (shiftKey && key === 'F10');

/** For what opens something when it is held: the key for menus does so too. */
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

/** For what keys move, such as a slider. `move` answers whether it knows the key. */
export const moveKeys = (move: (key: string) => boolean): object =>
  Platform.OS === 'web'
    ? { onKeyDown: (event: KeyboardEvent) => isAlone(event) && move(event.key) && event.preventDefault() }
    : {};
