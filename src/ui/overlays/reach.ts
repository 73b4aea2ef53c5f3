import { createContext } from 'react';

/**
 * Tells whether a press still reaches the components here. A busy phone stores presses and delivers them later, even if
 * a layer has covered the button since: a second press on "Confirm" must not confirm again.
 */
export const ReachContext = createContext<() => boolean>(() => true);
