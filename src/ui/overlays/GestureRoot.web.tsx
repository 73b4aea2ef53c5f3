import type { ReactNode } from 'react';

/** Does nothing: touch events of a browser need no root. */
export const GestureRoot = ({ children }: { children: ReactNode }) => children;
