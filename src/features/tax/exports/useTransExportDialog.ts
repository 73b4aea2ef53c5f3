/*
 * Gives callers a function that opens an explanatory alert with a single button.
 */
import { useMemo } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { SingleAlert } from '@/ui/alerts/SingleAlert';

/** Opens a dialog that explains the file of transactions. */
export function useTransExportDialog(): { show: () => void } {
  const $st = useStr();
  // The same object is returned until `$st` changes, so callers can list it as a dependency
  // without needless reruns.
  return useMemo(
    () => ({
      show: () => {
        SingleAlert({
          title: $st('transaction_export_title'),
          content: $st('transaction_export_content'),
          enterText: $st('trade_got_it'),
        }).subscribe();
      },
    }),
    [$st],
  );
}
