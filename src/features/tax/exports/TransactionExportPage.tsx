/*
 * Sets up the shared export form for the account's present transactions. It supplies the calls,
 * the names of the ranges, and bounds that begin at the move or, for an account that never moved,
 * at its creation. If the chosen days lie outside these bounds, the form calls back, and a moved
 * account is led to the page for earlier transactions while others get a toast.
 */
import { useState } from 'react';
import { useAccountInfo } from '@/core/account/useAccount';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { now } from '@/lib/common/serverTime';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { TitledPage } from '@/ui/layout/TitledPage';
import { toast } from '@/ui/overlays/toast';
import { ExportForm } from './ExportForm';
import { presentExports } from './exportCalls';

const NAMES = {
  lastYear: 'taxesLastYear',
  thisYear: 'taxesThisYear',
  optionalTime: 'taxes_this_year_title',
} as const;

/** Page that exports the user's transactions. For an account that moved here, these are the ones since the move. */
export default function TransactionExportPage() {
  const $st = useStr();
  const dates = useDateFormatter();
  // A `migrateTime` of 0 counts as not moved: the bounds then fall back to `createTime`, and the
  // note is left out.
  const { migrateTime = 0, createTime = 0 } = useAccountInfo();
  // `now` is passed as the initializer, so it is read once and the offered years stay the same
  // while the page is open. The upper bound, in contrast, is read anew at each call of `bounds`.
  const [openedAt] = useState(now);
  const date = dates.year_day(migrateTime);
  // Only the right button opens the other page; any other answer leaves the form as it is.
  const leadToEarlier = () =>
    NormalAlert({
      title: $st('export_before_move_title'),
      content: $st('export_before_move_text', { date }),
      leftText: $st('button_not_now'),
      rightText: $st('export_before_move_open'),
    }).subscribe((answer) => answer === 'right' && navigate(MainRouterName.TransactionPreExportPage));
  return (
    <TitledPage title={$st('export_title')}>
      <ExportForm
        name="present"
        calls={presentExports}
        names={NAMES}
        at={openedAt}
        bounds={() => ({ from: migrateTime || createTime, until: now() })}
        note={migrateTime ? $st('export_since', { date }) : undefined}
        onOutside={() => (migrateTime ? leadToEarlier() : toast($st('export_before_account')))}
      />
    </TitledPage>
  );
}
