/*
 * Offers the export of records up to the moment when the account moved, using a form shared with
 * other exports. The account decides what appears: the form, a notice or a loading view.
 */
import { useState } from 'react';
import { useAccountInfo } from '@/core/account/useAccount';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListNotice } from '@/ui/lists/ListNotice';
import { LoadingView } from '@/ui/loading/LoadingView';
import { toast } from '@/ui/overlays/toast';
import { ExportForm } from './ExportForm';
import { earlierExports } from './exportCalls';

/**
 * Translation keys for the form's choices of period.
 */
const NAMES = {
  lastYear: 'taxes_earlier_last_year',
  thisYear: 'taxes_earlier_this_year',
  optionalTime: 'taxes_this_year_title',
} as const;

function Earlier({ movedAt }: { movedAt: number }) {
  const $st = useStr();
  const dates = useDateFormatter();
  // Kept in state so that the form gets the same calls at each render.
  const [calls] = useState(earlierExports);
  return (
    <ExportForm
      name="earlier"
      calls={calls}
      names={NAMES}
      at={movedAt}
      bounds={() => ({ from: 0, until: movedAt })}
      note={$st('export_until', { date: dates.year_day(movedAt) })}
      onOutside={() => toast($st('export_before_account'))}
    />
  );
}

/**
 * Page that exports the account's transactions from before it moved here. They come from the services of the earlier
 * edition.
 */
export default function EarlierExportPage() {
  const $st = useStr();
  const { isInitialized, migrateTime } = useAccountInfo();
  // Before the account is initialized, a missing time of moving proves nothing, so the page waits
  // instead of saying that the account never moved.
  const unmoved = isInitialized ? <ListNotice text={$st('export_never_moved')} /> : <LoadingView />;
  return (
    <TitledPage title={$st('taxes_pre_upgrade_title')}>
      {migrateTime ? <Earlier movedAt={migrateTime} /> : unmoved}
    </TitledPage>
  );
}
