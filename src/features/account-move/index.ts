import { loadTexts } from '@/core/i18n/texts';
import { toastError } from '@/ui/overlays/toast';

export { AccountMoveTips } from './AccountMoveTips';
export { isNewDay } from './day';
export { MigrateReport } from './MigrateReport';
export { useAccountUpdate } from './useAccountUpdate';
export { useResumedMove } from './useResumedMove';

/**
 * Opens the web page with what a moved account traded before its move. From there, the user can set each thing up
 * again.
 */
export function openEarlierHistory(kind: 'bots' | 'manual'): void {
  Promise.all([import('./placeAgain'), loadTexts('accountMove')]).then(
    ([pages]) => pages.openEarlierHistory(kind),
    toastError,
  );
}
