/*
 * Offers a list of periods in which the account may have been opened. The choice goes back through
 * the onPress callback in the route params, together with the text that was shown for it.
 */
import { useState } from 'react';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { fromTo } from '@/lib/common/figures';
import { OptionPage } from '../parts/OptionPage';
import { type RegisterPeriod, registerPeriods } from '../registerPeriods';

/** Asks when the account was opened. */
export default function RegisterTimeRangePage() {
  const { onPress, registerTimeInfo } = useRouteParams<'RegisterTimeRange'>();
  const $st = useStr();
  const formatter = useDateFormatter();
  // Computed once for each mount, so the options stay the same between renders even if the date
  // changes meanwhile.
  const [periods] = useState(() => registerPeriods(new Date()));
  // The periods count in seconds and the formatter gets milliseconds: 1700000000 becomes
  // 1700000000000.
  const monthOf = (seconds: number) => formatter.year_month(seconds * 1000);
  const textOf = ({ startTimestamp, endTimestamp }: RegisterPeriod) => {
    // A start of 0 means open to the past, so only the end is named. The last period is likewise
    // named by its start alone.
    if (startTimestamp === 0) return $st('ga_unbind_registration_before_date', { date: monthOf(endTimestamp) });
    if (endTimestamp === periods.at(-1)?.endTimestamp) {
      return $st('ga_unbind_registration_after_date', { date: monthOf(startTimestamp) });
    }
    return fromTo(monthOf(startTimestamp), monthOf(endTimestamp));
  };
  // Compared by start time, not by object: the periods are built anew on each visit, and the
  // chosen one was handed over as a copy with `display` added.
  return (
    <OptionPage
      title={$st('ga_unbind_registration_title')}
      options={periods}
      textOf={textOf}
      isChosen={({ startTimestamp }) => startTimestamp === registerTimeInfo?.startTimestamp}
      onChoose={(period) => onPress?.({ ...period, display: textOf(period) })}
    />
  );
}
