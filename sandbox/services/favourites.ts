/*
 * Keeps a list of marked markets per account, in memory only. Changes read the whole request first
 * and then replace the stored list, so one unfit entry leaves the old list untouched.
 */
import { FAVORITES_PATH } from '../../src/lib/account/wirePaths';
import { servicePath } from '../../src/lib/common/wireHosts';
import type { Account } from '../accounts';
import { isRecord, textField, UnfitField } from '../fields';
import type { Call, Service } from '../service';

const PATH = servicePath('collectSymbolHost') + FAVORITES_PATH;

interface Favourite {
  readonly exchange: string;
  readonly market: string;
  readonly base: string;
  readonly quote: string;
}

/** Markets that users marked, newest first. */
export const favourites: Service = (routes) => {
  const lists = new WeakMap<Account, Favourite[]>();
  const listOf = (account: Account) => lists.get(account) ?? [];

  routes.get(`${PATH}/list`, ({ account }) => ({ list: listOf(account) }), { tokens: 'access' });

  // The same fixed list for everybody, so no sign-in is needed.
  routes.get(`${PATH}/hot`, () => ({
    spot_list: ['BTC', 'ETH', 'SOL', 'XRP', 'DOGE'].map((base) => ({ exchange: 'zorvik.v2', base, quote: 'USD' })),
  }));

  routes.post(
    `${PATH}/add`,
    (call) => {
      const added = readList(call);
      // Marking a market again moves it to the front instead of doubling it: adding BTC to ETH,
      // BTC gives BTC, ETH.
      lists.set(call.account, [...added, ...without(listOf(call.account), added)]);
    },
    { tokens: 'access' },
  );

  routes.post(
    `${PATH}/cancel`,
    (call) => {
      lists.set(call.account, without(listOf(call.account), readList(call)));
    },
    { tokens: 'access' },
  );
};

function readList({ body: { list } }: Call): Favourite[] {
  if (!Array.isArray(list)) throw new UnfitField('list', 'a list');
  return list.map((entry: unknown) => {
    if (!isRecord(entry)) throw new UnfitField('list', 'a list of records');
    const exchange = textField(entry, 'exchange');
    // `market` repeats the exchange; a value sent for it is ignored.
    return { exchange, market: exchange, base: textField(entry, 'base'), quote: textField(entry, 'quote') };
  });
}

/**
 * Compares by content, since entries read from a request are new objects. `market` can be left out
 * because it equals `exchange`.
 */
function without(list: readonly Favourite[], dropped: readonly Favourite[]): Favourite[] {
  const isSame = (one: Favourite, other: Favourite) =>
    one.exchange === other.exchange && one.base === other.base && one.quote === other.quote;
  return list.filter((each) => !dropped.some((other) => isSame(each, other)));
}
