import type { ReactNode } from 'react';
import { type Observable, tap } from 'rxjs';
import { $st } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { commonAlertShowObserve } from '@/ui/sheets/commonAlertShow';

/**
 * Shows a notice about something that only support can explain or fix, with a button that leads there. Completes once
 * the user has closed it.
 */
export const offerSupport = (notice: { title: string; content: ReactNode }): Observable<unknown> =>
  commonAlertShowObserve({
    ...notice,
    cancelTitle: $st('button_not_now'),
    confirmTitle: $st('dw_warning_contact'),
  }).pipe(tap((answer) => answer === '1' && navigate(MainRouterName.SupportPage)));
