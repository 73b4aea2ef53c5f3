import { map, type Observable } from 'rxjs';
import { AccountTradeType } from '@/lib/common/dependency';
import type { WireTrigger, WireTriggerPage } from '../wireFuturesRecords';
import type { ChangedTrigger, NewTrigger, OfAccount, TriggerName, TriggerQuery } from '../wireFuturesRequests';
import { postOfAccount, requestLists, requestWithSignV2 } from './request';

const { trader } = AccountTradeType;

/** Reads a page of triggers. The query is sent whole, with the name of the account. */
const page = (api: string, query: TriggerQuery): Observable<WireTriggerPage> =>
  requestLists<WireTriggerPage>({
    api,
    method: 'GET',
    query: { accountType: trader, ...query },
    accountType: query.accountType,
  });

const triggersOf = (api: string, accountType: AccountTradeType | undefined, data: object): Observable<WireTrigger[]> =>
  requestLists<WireTriggerPage>({ api, method: 'POST', data, accountType }).pipe(map(({ triggers = [] }) => triggers));

/**
 * Calls about orders that wait for a price: those that stand alone, stops of positions and orders, and those that
 * follow the price.
 */
export const triggerCalls = {
  /** Open triggers that wait for their price. */
  queryActiveTriggers: (query: TriggerQuery) => page('/open_triggers', query),
  /** All open triggers, also those whose position or order doesn't exist yet. */
  queryAllTriggers: (query: TriggerQuery) => page('/all_triggers', query),
  queryHistoryTriggers: (query: TriggerQuery) => page('/closed_triggers', query),

  createTriggerOrder: (trigger: NewTrigger): Observable<WireTrigger> => postOfAccount('/trigger', trigger),
  modifyTriggerOrder: (trigger: ChangedTrigger): Observable<unknown> => postOfAccount('/trigger/modify', trigger),
  deleteTriggerOrder: (trigger: TriggerName): Observable<unknown> =>
    requestWithSignV2({
      api: `/trigger/${trigger.triggerId}`,
      method: 'DELETE',
      query: { accountType: trader, ...trigger },
      accountType: trigger.accountType,
    }),

  queryTriggersWithOrderId: ({
    accountType,
    order_ids,
    trigger_function = 'ORDER,TRIGGER',
  }: OfAccount & { order_ids: readonly string[]; trigger_function?: string }) =>
    triggersOf('/trigger/orders', accountType, { order_ids, trigger_function }),
  queryTriggersWithPositions: ({
    accountType,
    positionIds,
    triggerFunction = 'POSITION,ORDER,TRIGGER',
  }: OfAccount & { positionIds: readonly string[]; triggerFunction?: string }) =>
    triggersOf('/trigger/positions', accountType, { position_ids: positionIds, trigger_function: triggerFunction }),
  queryTriggersWithTriggerId: ({ accountType, trigger_ids }: OfAccount & { trigger_ids: readonly string[] }) =>
    triggersOf('/trigger/trigger', accountType, { trigger_ids }),
};
