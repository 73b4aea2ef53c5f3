import { filter } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { NormalAlert } from '@/ui/alerts/NormalAlert';

/** The answer to an order was lost. Placed orders stand below the form; those that were filled at once, in the history. */
export function tellOutcomeUnknown($st: Translate): void {
  NormalAlert({
    title: $st('manual_unknown_title'),
    content: $st('manual_unknown'),
    leftText: $st('button_ok'),
    rightText: $st('manual_unknown_history'),
  })
    .pipe(filter((answer) => answer === 'right'))
    .subscribe(() => navigate(MainRouterName.HistoryOrder, { position: 1 }));
}
