import { interval, share } from 'rxjs';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { commentAgoSecondDisplay } from '@/core/i18n/timeAgo';
import { useStr } from '@/core/i18n/useTranslators';
import type { WireTime } from '@/lib/trade/wireRecords';
import { useTicking } from '@/ui/text/useTicking';

/** One timer for all rows, since a text such as "just now" is soon wrong. */
const passing = interval(20_000).pipe(share());

/** Text for how long ago something was written. */
export function useTimeAgo(time: WireTime): string {
  const $st = useStr();
  const dates = useDateFormatter();
  return useTicking(passing, () => commentAgoSecondDisplay(Number(time), $st, dates));
}
