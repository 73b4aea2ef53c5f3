import { loadTexts } from '@/core/i18n/texts';
import { toastError } from '@/ui/overlays/toast';

export { AccountMoveTips } from './AccountMoveTips';
export { isNewDay } from './day';
export { MigrateReport } from './MigrateReport';
export { useAccountUpdate } from './useAccountUpdate';
export { useResumedMove } from './useResumedMove';

/** For accounts that moved here: what they traded before, each thing with the way to set it up again. */
export function openEarlierHistory(kind: 'bots' | 'manual'): void {
  Promise.all([import('./placeAgain'), loadTexts('accountMove')]).then(
    ([pages]) => pages.openEarlierHistory(kind),
    toastError,
  );
}
