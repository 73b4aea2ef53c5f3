import type { ViewInstance } from 'react-native';

/** Whether the view holds the keyboard's focus, and so shouldn't move by itself. */
export const isBeingRead = (view: ViewInstance | null): boolean =>
  view instanceof HTMLElement && view.querySelector(':focus-visible') !== null;
