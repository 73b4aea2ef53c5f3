import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { firstValueFrom, interval, merge } from 'rxjs';
import { useAccountData } from '@/core/account/useAccount';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useOwnLive } from '@/core/useLive';
import { startOfDay } from '@/lib/common/days';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { followByReading } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { ExportRecordStatus } from '@/lib/trade/wireExports';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { PButton } from '@/ui/buttons/PButton';
import { Loaded } from '@/ui/loading/Loaded';
import { toast, toastError } from '@/ui/overlays/toast';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { exportIds } from '../testIds';
import type { ExportCalls, ExportRecordInfo } from './exportCalls';
import { type Bounds, type DayRange, type ExportTimes, exportTimes } from './exportRange';
import { LastExportCard } from './LastExportCard';
import { type ChosenRange, RangeFields, type RangeNames } from './RangeFields';

/** How often the state of the file is read (ms). A file takes a while, and users wait for it on this page. */
const LOOK_EVERY = 10_000;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { padding: 16, paddingBottom: 32, gap: 16 },
    note: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
    left: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: theme.accent },
  });

interface Props {
  /** Name that tells the exports of one edition from those of the other. */
  name: string;
  calls: ExportCalls;
  names: RangeNames;
  /** Time that decides which years are offered: its own year and the one before (ms). */
  at: number;
  bounds: () => Bounds;
  /** Text that says what the file contains, and what it doesn't. */
  note?: string;
  /** Called if the user has chosen days on which this account didn't exist. */
  onOutside: () => void;
}

interface FormProps extends Omit<Props, 'name'> {
  info: ExportRecordInfo;
  reload: () => void;
}

function Form({ info: { left, last }, reload, calls, names, at, bounds, note, onOutside }: FormProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const [, , account] = useAccountData();
  const [chosen, choose] = useState<ChosenRange>({});
  const [isBusy, run] = useOneAttempt();
  const { start, end } = chosen;

  /**
   * Sends the request. Answers false if it was refused, so that the user can try again. After a lost answer, the page
   * shows whether a file is being made.
   */
  const send = async (times: ExportTimes): Promise<boolean> => {
    try {
      await firstValueFrom(calls.apply(times));
    } catch (failure) {
      if (!isOutcomeUnknown(failure)) {
        toastError(failure);
        return false;
      }
      tellOutcomeUnknown({ text: $st('export_unknown') });
      choose({ key: chosen.key });
      reload();
      return true;
    }
    choose({ key: chosen.key });
    reload();
    navigate(MainRouterName.TransactionApplyPage);
    return true;
  };
  const submit = async (range: DayRange) => {
    if (left !== undefined && left <= 0) return toast($st('transaction_export_no_chance'));
    if (last?.status === ExportRecordStatus.processing) return toast($st('transaction_export_processing_toast'));
    const times = exportTimes(range, bounds());
    if (!times) return onOutside();
    const days = [range.start, range.end].map((day) => dates.year_day(startOfDay(day)));
    await confirmMoney({
      title: $st('export_confirm_title'),
      facts: [
        { name: 'account', title: $st('export_account'), value: account },
        { name: 'range', title: $st('taxes_time_range'), value: days.join(' - ') },
      ],
      notes: [$st('transaction_export_content_tips'), $st('export_uses_one')],
      action: $st('export_request'),
      send: () => send(times),
    });
  };
  return (
    <ScrollView contentContainerStyle={styles.content}>
      {last && <LastExportCard {...last} />}
      {left !== undefined && (
        <Text testID={exportIds.left} style={styles.left}>
          {$st('transaction_export_remaining_times_tip', { count: left })}
        </Text>
      )}
      <RangeFields chosen={chosen} onChange={choose} names={names} at={at} bounds={bounds()} />
      <Text style={styles.note}>{$st('transaction_export_content_tips')}</Text>
      {note && <Text style={styles.note}>{note}</Text>}
      <PButton
        block
        type="primary"
        testID={exportIds.submit}
        text={$st('export_request')}
        disabled={!start || !end}
        loading={isBusy}
        onPress={() => start && end && run(() => submit({ start, end }))}
      />
    </ScrollView>
  );
}

/** Form that asks for a file of all transactions in a period, with the state of the last file. */
export function ExportForm({ name, ...props }: Props) {
  const record = useOwnLive(['exports', name], (reloads) =>
    followByReading({
      name: 'export record',
      read: props.calls.record,
      gaps: merge(interval(LOOK_EVERY), outcomeLost),
      reloads,
    }),
  );
  return <Loaded of={record}>{(info) => <Form {...props} info={info} reload={record.reload} />}</Loaded>;
}
