import type { ReactNode } from 'react';

/** The browser's own touch events need no root. */
export const GestureRoot = ({ children }: { children: ReactNode }) => children;
