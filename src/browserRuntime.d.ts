import type { ReactElement } from 'react';

/** What only the browser's runtime has. */
declare module 'react-native' {
  /** An element of the page that takes the styles of the app. */
  export function unstable_createElement(element: string, props: object): ReactElement;
  export const InteractionManager: { setDeadline(ms: number): void };
}
