/*
 * Serves futures orders that wait for a price: placing, changing, canceling and listing them. A
 * request is first turned into the terms of the account's `triggers`, which do the work, and the
 * answer is the record of the trigger afterwards. The lists come in two forms: pages filtered by
 * the query, and open triggers looked up by the ids of what they belong to. Both sets of routes
 * are made from small tables that map a path to the way its triggers are found.
 */
import { CustomOrderType, TriggerCallBackType, TriggerPriceType, TriggerType } from '@/lib/futures/wireFutures';
import type { WireTriggerPage } from '@/lib/futures/wireFuturesRecords';
import { UnfitField } from '../fields';
import { refuseUnverified } from '../identityGate';
import { type Call, Refusal, type Service } from '../service';
import { type Body, decimal, text } from '../trading/bots/request';
import type { FuturesAccount } from '../trading/futures/FuturesAccount';
import { triggerFunction, triggerRecord } from '../trading/futures/records';
import type { Belonging, Trigger, TriggerChange } from '../trading/futures/Triggers';
import { cursorPage, listOf } from './cursorPages';
import { contractOrderOf, FUTURES_API, FUTURES_SIGNED, futuresAccountOf, given, wordOf } from './futures';

const UNKNOWN_POSITION = 40_020_306;

/** Id in a field of a request. A text of a single character, such as "0", names nothing. */
const idIn = (body: Body, name: string): string | undefined =>
  text(body, name).length > 1 ? text(body, name) : undefined;

/** Orders that wait for a price: alone, as stops of positions and orders, or following the price. */
export const futuresTriggers: Service = (routes, exchange) => {
  const accountOf = (call: Call) => futuresAccountOf(exchange, call);

  routes.post(
    `${FUTURES_API}/trigger`,
    (call) => {
      const { account, body } = call;
      refuseUnverified(account);
      const type = wordOf(TriggerType, body, 'trigger_type');
      // A callback type makes the trigger follow the price, and `callback_value` is read just in
      // that case. Without the type, `turn` stays undefined and a value sent along is ignored.
      const callback = body.callback_type ? wordOf(TriggerCallBackType, body, 'callback_type') : undefined;
      // The arguments are worked out before `place` runs, so a field that is refused, or an owner
      // that isn't found, leaves no trigger behind.
      const trigger = accountOf(call).triggers.place({
        order: contractOrderOf(exchange, body),
        type,
        priceType: body.trigger_price_type
          ? wordOf(TriggerPriceType, body, 'trigger_price_type')
          : TriggerPriceType.LAST_PRICE,
        price: given(body, 'trigger_price'),
        belongsTo: belongingOf(accountOf(call), body),
        pair: text(body, 'client_position_pair_id') || undefined,
        turn: callback && { type: callback, value: decimal(body, 'callback_value') },
        activation: given(body, 'activation_price'),
      });
      return triggerRecord(trigger);
    },
    FUTURES_SIGNED,
  );

  routes.post(
    `${FUTURES_API}/trigger/modify`,
    (call) => {
      const { triggers } = accountOf(call);
      // The search is in the caller's own account, which keeps users away from the triggers of
      // others.
      const trigger = triggers.find(call.body.trigger_id);
      triggers.edit(trigger, changeOf(trigger, call.body));
      // Read after the edit, so that the answer shows the trigger as changed.
      return triggerRecord(trigger);
    },
    FUTURES_SIGNED,
  );
  routes.delete(
    `${FUTURES_API}/trigger/:id`,
    (call) => {
      const { triggers } = accountOf(call);
      const trigger = triggers.find(call.params.id);
      triggers.cancel(trigger);
      return triggerRecord(trigger);
    },
    FUTURES_SIGNED,
  );

  // Filters are joined by "and", while the words within one filter are alternatives. A filter that
  // is missing or empty lets everything through. These triggers are for contracts, so asking for
  // `SPOT` gives an empty page. Filtering comes before paging: otherwise a page could come out
  // short although more matches follow.
  const page = (call: Call, triggers: readonly Trigger[]): WireTriggerPage => {
    const { symbol, symbol_type: kind, state, trigger_function: functions, trigger_type: types } = call.query;
    const isAsked = (wanted: string | undefined, word: string) => !wanted || listOf(wanted).includes(word);
    const rows = triggers
      .filter(({ order }) => kind !== 'SPOT' && (!symbol || order.contract.symbol === symbol))
      .filter((trigger) => isAsked(functions, triggerFunction(trigger)))
      .filter((trigger) => isAsked(state, trigger.state) && isAsked(types, trigger.type))
      .map((trigger) => ({ id: trigger.id, at: trigger.createdAt, trigger }));
    const { rows: told, next_page_cursor } = cursorPage(rows, call.query);
    return { triggers: told.map(({ trigger }) => triggerRecord(trigger)), next_page_cursor };
  };
  // Ways to read the triggers, by path. Closed ones are those in `all` that aren't in `open`, so
  // each trigger is in exactly one of the two lists as long as `open` is part of `all`.
  const lists: Record<string, (account: FuturesAccount) => Trigger[]> = {
    open_triggers: ({ triggers }) => triggers.open,
    all_triggers: ({ triggers }) => triggers.all,
    closed_triggers: ({ triggers }) => triggers.all.filter((trigger) => !triggers.open.includes(trigger)),
  };
  for (const [path, read] of Object.entries(lists)) {
    routes.get(`${FUTURES_API}/${path}`, (call) => page(call, read(accountOf(call))), FUTURES_SIGNED);
  }

  // For each path, the field of the body that lists the ids, and how to find the matching owner of
  // a trigger.
  const owners: Record<string, [ids: string, ownerOf: (trigger: Trigger) => string | undefined]> = {
    positions: ['position_ids', ({ belongsTo }) => belongsTo.position?.id],
    orders: ['order_ids', ({ belongsTo }) => belongsTo.order?.id],
    trigger: ['trigger_ids', ({ belongsTo }) => belongsTo.trigger?.id],
  };
  for (const [path, [field, ownerOf]] of Object.entries(owners)) {
    routes.post(
      `${FUTURES_API}/trigger/${path}`,
      (call): WireTriggerPage => {
        const ids = call.body[field];
        if (!Array.isArray(ids)) throw new UnfitField(field, 'a list');
        // A trigger without an owner of this kind gives undefined. A list parsed from JSON can't
        // hold that, so such a trigger never matches. Triggers that are no longer open aren't told
        // here.
        const found = accountOf(call).triggers.open.filter((trigger) => ids.includes(ownerOf(trigger)));
        return { triggers: found.map(triggerRecord) };
      },
      FUTURES_SIGNED,
    );
  }
};

/**
 * Finds what a new trigger hangs on. If several ids are given, the position comes first, then the
 * order, then the other trigger; with none, the trigger stands alone. An unknown position is
 * refused rather than skipped, since a stop meant for it would otherwise be placed as an order of
 * its own.
 */
function belongingOf({ positions, orders, triggers }: FuturesAccount, body: Body): Belonging {
  const [positionId, orderId, triggerId] = ['trigger_position_id', 'trigger_order_id', 'trigger_trigger_id'].map(
    (name) => idIn(body, name),
  );
  const position = positions.find(({ id }) => id === positionId);
  if (positionId && !position) throw new Refusal(UNKNOWN_POSITION, `There is no position ${positionId}`);
  if (position) return { position };
  if (orderId) return { order: orders.find(orderId) };
  return triggerId ? { trigger: triggers.find(triggerId) } : {};
}

/**
 * Changes to a trigger. What the request doesn't name stays, except the amount and the price of the order: these come
 * with its type.
 */
function changeOf({ turn }: Trigger, body: Body): TriggerChange {
  // The type is compared in lower case. An unknown or missing one leaves `type` undefined, and
  // then the whole `order` part is left out, even if the request has an amount or a price.
  const orderType = text(body, 'order_type').toLowerCase();
  const type = Object.values(CustomOrderType).find((word) => word === orderType);
  // Spreading a false value adds no key, so a field that wasn't sent is absent from the change and
  // not set to undefined. For a trigger that follows the price, the kind of callback is kept and
  // its value replaced; for others, `callback_value` has no effect.
  return {
    ...(!!body.trigger_price && { price: decimal(body, 'trigger_price') }),
    ...(!!body.trigger_price_type && { priceType: wordOf(TriggerPriceType, body, 'trigger_price_type') }),
    ...(turn && !!body.callback_value && { turn: { ...turn, value: decimal(body, 'callback_value') } }),
    ...(type && {
      order: {
        type,
        amount: given(body, 'qty'),
        spending: given(body, 'spending'),
        price: given(body, 'price'),
      },
    }),
  };
}
