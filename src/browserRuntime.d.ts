import type { ReactElement } from 'react';

/** Parts of React Native that exist in the browser's runtime only. */
declare module 'react-native' {
  /** Makes an element of the web page that takes the app's styles. */
  export function unstable_createElement(element: string, props: object): ReactElement;
  export const InteractionManager: { setDeadline(ms: number): void };
}
