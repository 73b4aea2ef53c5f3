/*
 * Lets each user save, list and delete named sets of bot parameters. Every set belongs to one
 * type, and both the listing and the check for a taken name look only within that type. The sets
 * live in memory per account, and each change replaces the account's list instead of altering it.
 */
import { servicePath } from '@/lib/common/wireHosts';
import type { WireSavedParams } from '@/lib/trade/wireAdvice';
import { OrderParamsFavType } from '@/lib/trade/wireBotSettings';
import { ORDER_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import type { Account } from '../accounts';
import { recordField, textField, UnfitField } from '../fields';
import { type Call, Refusal, type Service } from '../service';

const NAME_TAKEN = -60_003;
const LONGEST_NAME = 20;

/** Bot parameters that users keep under names, newest first. */
export const savedParams: Service = (routes) => {
  const service = servicePath('tradeServiceHost');
  const books = new WeakMap<Account, WireSavedParams[]>();
  const booksOf = (account: Account) => books.get(account) ?? [];
  const access = { tokens: 'access' } as const;
  // One counter serves all accounts, so ids such as "f1" and "f2" are unique across users too.
  let made = 0;

  routes.get(
    service + ORDER_SERVICE_PATHS.savedParams,
    ({ account, query }) => {
      const type = typeOf(query);
      return { list: booksOf(account).filter(({ favourite_type }) => favourite_type === type) };
    },
    access,
  );
  routes.post(
    service + ORDER_SERVICE_PATHS.savedParams,
    ({ account, body }) => {
      const type = typeOf(body);
      // Trimming comes before the length check and the comparison, so " Calm " and "Calm" are the
      // same name, and spaces alone are refused.
      const title = textField(body, 'title').trim();
      if (!title || title.length > LONGEST_NAME) throw new UnfitField('title', `1 to ${LONGEST_NAME} characters`);
      // The same title may exist once for each type; only a second one of the same type is
      // refused.
      const isTaken = booksOf(account).some((book) => book.favourite_type === type && book.title === title);
      if (isTaken) throw new Refusal(NAME_TAKEN, `There is a "${title}" already`);
      const book = { favourite_id: `f${++made}`, favourite_type: type, title, data: recordField(body, 'data') };
      books.set(account, [book, ...booksOf(account)]);
      return book;
    },
    access,
  );
  routes.post(
    service + ORDER_SERVICE_PATHS.deletedParams,
    ({ account, body }) => {
      const id = textField(body, 'favourite_id');
      // An id that isn't in this account's list changes nothing and isn't an error. Other users'
      // sets are out of reach, because only the caller's list is filtered.
      books.set(
        account,
        booksOf(account).filter(({ favourite_id }) => favourite_id !== id),
      );
    },
    access,
  );
};

/**
 * Accepts the query of a listing as well as the body of a save, and refuses a missing or unknown
 * type with the list of valid ones.
 */
function typeOf({ favourite_type: type }: Call['body']): OrderParamsFavType {
  const known = Object.values(OrderParamsFavType).find((word) => word === type);
  if (!known) throw new UnfitField('favourite_type', Object.values(OrderParamsFavType).join(' or '));
  return known;
}
