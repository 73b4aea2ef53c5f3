import { map, type Observable, timer } from 'rxjs';
import { useOwnLive } from '@/core/useLive';
import { CommissionType } from '@/lib/account/wireRebates';
import { followByReading } from '@/lib/common/follow';
import { expecting, listOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { now } from '@/lib/common/serverTime';
import type { TokenPage } from '@/lib/common/useTokenPages';
import { RebateApi } from '@/lib/trade/api/RebateApi';
import { tokenPage } from '@/lib/trade/api/tokenPage';

const summary = recordOf({ rebate_total: text, invite_count: number, invite_rebate_count: number }, 'rebate_total');
const readSummary = recordOf(
  { basic_info: recordOf({ current: summary, yesterday: summary }, 'current') },
  'basic_info',
);
/** Stands for the missing answer about a user who has never earned anything. */
const NO_EARNINGS = { basic_info: { current: { rebate_total: '0' }, yesterday: { rebate_total: '0' } } };

const rebate = recordOf(
  { timestamp: number, rebate_type: text, value: text, coin: text },
  'timestamp',
  'value',
  'coin',
);
const readRebates = recordOf({ rebates: listOf(rebate), next_page_token: text });

type WireRebate = ReadBy<typeof rebate>;

export interface Rebate extends WireRebate {
  id: string;
}

/**
 * Adds ids to rebates, which come without them. Rebates for several friends can have the same time and even the same
 * amount.
 */
export function withIds(rebates: readonly WireRebate[]): Rebate[] {
  const counts = new Map<string, number>();
  return rebates.map((each) => {
    const fields = [each.timestamp, each.rebate_type, each.coin, each.value].join(' ');
    const count = (counts.get(fields) ?? 0) + 1;
    counts.set(fields, count);
    return { ...each, id: `${fields} ${count}` };
  });
}

/** Earnings from the user's invitations. Amounts are in USDT. */
export interface RebateSummary {
  total: string;
  /** Earnings of yesterday; absent if the service doesn't tell them. */
  yesterday?: string;
  invited: number;
  /** Number of invited friends who have traded. */
  traded: number;
  /** Time of the service's answer. */
  refreshedAt: number;
}

const requestRebateSummary = (): Observable<RebateSummary> =>
  RebateApi()
    .rebateBaseFullGet()
    .pipe(
      map((answer) => expecting(readSummary)(answer ?? NO_EARNINGS)),
      map(({ basic_info: { current, yesterday } }) => ({
        total: current.rebate_total,
        yesterday: yesterday?.rebate_total,
        invited: current.invite_count ?? 0,
        traded: current.invite_rebate_count ?? 0,
        refreshedAt: now(),
      })),
    );

/** How often rebates are read (ms). They are paid each hour, and an open page should have them soon. */
const READ_EVERY = 60_000;

/** Earnings from the user's invitations so far. */
export const useQueryRebate = () =>
  useOwnLive('rebates', (reloads) =>
    followByReading({ name: 'rebates', read: requestRebateSummary, gaps: timer(READ_EVERY, READ_EVERY), reloads }),
  );

/** So many that hardly a list has two pages: ids tell equal rebates apart only within a page. */
const PAGE_SIZE = 2000;

export const requestRebates = (page_token?: string): Observable<TokenPage<Rebate>> =>
  RebateApi()
    .commissionRebatesGet({ commission_type: CommissionType.REBATE, limit: PAGE_SIZE, page_token })
    .pipe(
      map((answer) => expecting(readRebates)(answer ?? {})),
      map((answer) => tokenPage(answer, ({ rebates }) => rebates && withIds(rebates))),
    );
