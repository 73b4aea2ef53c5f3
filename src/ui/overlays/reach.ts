import { createContext } from 'react';

/**
 * Answers whether a press still reaches what is drawn here. Phones keep presses while the app is busy, and hand them on
 * although a layer has come over their button since: the second press on "Confirm" must not confirm again.
 */
export const ReachContext = createContext<() => boolean>(() => true);
