import { forkJoin, map, merge, type Observable, Subject } from 'rxjs';
import { AccountTradeType } from '@/lib/common/dependency';
import { follow, type Live } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { getAccountOpens, getTriggerOrderChangeWsObservable } from '../api/changes';
import { FuturesApi } from '../api/futuresApi';
import { allPages } from '../api/request';
import { type FuturesUser, futuresUsers, sharedOf } from '../FuturesUser';
import { TriggerOrderState, TriggerOrderStatus } from '../wireFutures';
import type { WireTrigger, WireTriggerPage } from '../wireFuturesRecords';
import type { TriggerQuery } from '../wireFuturesRequests';

const PAGE = 100;
const PERPETUAL = { accountType: AccountTradeType.trader, symbol_type: 'PERP', limit: PAGE } as const;
const STILL_TO_COME = `${TriggerOrderState.SUBMITTED},${TriggerOrderState.WAITING}`;

const readAll = (
  read: (query: TriggerQuery) => Observable<WireTriggerPage>,
  query: TriggerQuery,
): Observable<readonly WireTrigger[]> =>
  allPages(
    (page_cursor) => read({ ...PERPETUAL, ...query, page_cursor }),
    ({ triggers }) => triggers,
  );

/**
 * Reads all open triggers. The service has one list for those that stand alone, and another for those of positions,
 * orders and other triggers.
 */
const readOpen = (): Observable<readonly WireTrigger[]> =>
  forkJoin([
    readAll(FuturesApi.queryActiveTriggers, { trigger_function: 'NORMAL' }),
    readAll(FuturesApi.queryAllTriggers, { trigger_function: 'POSITION,ORDER,TRIGGER', state: STILL_TO_COME }),
  ]).pipe(
    map(([alone, others]) => {
      const byId = new Map([...alone, ...others].map((trigger) => [trigger.trigger_id, trigger]));
      return [...byId.values()].sort((one, other) => other.created_time - one.created_time);
    }),
  );

const isOpen = ({ status, origin_order_state: state = TriggerOrderState.SUBMITTED }: Partial<WireTrigger>): boolean =>
  (status ?? TriggerOrderStatus.OPEN) === TriggerOrderStatus.OPEN &&
  (state === TriggerOrderState.SUBMITTED || state === TriggerOrderState.WAITING);

/** Whether a change has all data that is needed to show the trigger. */
const isWhole = (change: Partial<WireTrigger>): change is WireTrigger =>
  !!change.symbol && !!change.side && !!change.trigger_type && change.created_time !== undefined;

/** Open triggers after one of them has changed, and whether the change had all data that is needed. */
export function withTrigger(
  triggers: readonly WireTrigger[],
  change: Partial<WireTrigger>,
): [triggers: readonly WireTrigger[], isEnough: boolean] {
  const { trigger_id: id } = change;
  if (!id) return [triggers, false];
  const known = triggers.find((trigger) => trigger.trigger_id === id);
  const record = { ...known, ...change };
  if (!isOpen(record)) return [known ? triggers.filter((trigger) => trigger !== known) : triggers, true];
  if (known) return [triggers.map((trigger) => (trigger === known ? { ...known, ...change } : trigger)), true];
  // A new trigger is shown at once; data that it may lack is read afterwards.
  return [isWhole(change) ? [change, ...triggers] : triggers, false];
}

const reloadsOf = (_user: FuturesUser) => new Subject<void>();

/** Reads the triggers again because the user asked for it. */
export const reloadTriggers = (): void => futuresUsers().value?.part(reloadsOf).next();

/** All triggers of a user that can still fire. Positions, orders and lists show parts of this list. */
export const openTriggersOf = (user: FuturesUser): Observable<Live<readonly WireTrigger[]>> =>
  follow<readonly WireTrigger[], Partial<WireTrigger>>({
    name: 'open triggers',
    read: readOpen,
    changes: getTriggerOrderChangeWsObservable(),
    apply: withTrigger,
    gaps: merge(getAccountOpens(), outcomeLost),
    reloads: user.part(reloadsOf),
  }).pipe(sharedOf(user));
