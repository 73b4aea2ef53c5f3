import type { ViewInstance } from 'react-native';

/** Whether somebody is at it by the keyboard: it shouldn't move by itself then. */
export const isBeingRead = (view: ViewInstance | null): boolean =>
  view instanceof HTMLElement && view.querySelector(':focus-visible') !== null;
