import { InteractionManager } from 'react-native';

const LONGEST_WORK = 50;

/**
 * Lists draw on once a browser is idle. Under a quick wheel and many prices it isn't for a long time, and a list that
 * stands at the end of its drawn rows looks finished. With a limit for such work it begins without waiting.
 */
export function drawWhileBusy(): void {
  InteractionManager.setDeadline(LONGEST_WORK);
}
