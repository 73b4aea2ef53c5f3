import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { commentAgoSecondDisplay } from '@/core/i18n/timeAgo';
import { useStr } from '@/core/i18n/useTranslators';
import type { WireTime } from '@/lib/trade/wireRecords';

/** How long ago something was written. */
export const useTimeAgo = (time: WireTime): string =>
  commentAgoSecondDisplay(Number(time), useStr(), useDateFormatter());
