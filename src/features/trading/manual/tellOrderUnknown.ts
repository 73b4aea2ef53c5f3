import type { Translate } from '@/core/i18n/translate';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';

/**
 * Tells the user that an order may exist, and where to look: placed orders stand below the form, those that were filled
 * at once in the history.
 */
export const tellOrderUnknown = ($st: Translate, title = $st('manual_unknown_title'), text = $st('manual_unknown')) =>
  tellOutcomeUnknown({
    title,
    text,
    check: {
      text: $st('manual_unknown_history'),
      open: () => navigate(MainRouterName.HistoryOrder, { position: 1 }),
    },
  });
