import { InteractionManager } from 'react-native';

const LONGEST_WORK = 50;

/**
 * Limits how long lists wait for an idle moment of the browser before they draw more rows. While the user scrolls
 * quickly and many prices come, no moment is idle for a long time, and a list that stands at the end of its drawn rows
 * looks finished.
 */
export function drawWhileBusy(): void {
  InteractionManager.setDeadline(LONGEST_WORK);
}
