/*
 * Keeps the withdrawal addresses that each account has saved, along with its whitelist switch, and
 * serves the routes that read and change them. All routes work on one `Book` per account, which
 * they change in place. Switching the whitelist or putting an address on it takes verification
 * codes; taking one off, renaming and deleting don't. Checks come before the change they guard, so
 * a refused request leaves the book as it was.
 */
import { WhiteListStatus } from '@/lib/account/wireWhiteList';
import type { WireSavedAddress } from '@/lib/balances/wire';
import { servicePath } from '@/lib/common/wireHosts';
import { WALLET_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import type { Account } from '../accounts';
import type { Exchange } from '../exchange';
import { optionalText, textField, UnfitField } from '../fields';
import { type Call, Refusal, type Service } from '../service';
import { isAuthenticatorCode } from '../totp';

const CODE_WRONG = 40_320_735;
const DUPLICATE_ADDRESS = 40_020_337;
const DUPLICATE_TAG = 40_020_336;
const UNKNOWN_ADDRESS = 40_020_338;
const TAG_TOO_LONG = 40_300_800;
const LONGEST_TAG = 28;

interface Book {
  whitelist: WhiteListStatus;
  addresses: WireSavedAddress[];
}

const books = new WeakMap<Account, Book>();

/** The addresses that a user has saved, and whether withdrawals go to those of the whitelist only. */
export function bookOf(account: Account): Book {
  // A new book is stored at once, because callers write to the object they get and the next call
  // has to find those changes.
  const book = books.get(account) ?? { whitelist: WhiteListStatus.off, addresses: [] };
  books.set(account, book);
  return book;
}

/** Addresses that users withdraw to. */
export const addressBook: Service = (routes, exchange) => {
  const wallet = servicePath('walletApiHost');
  const access = { tokens: 'access' } as const;
  // Counts over all accounts and never goes back, so the id of a deleted address isn't given out
  // again.
  let made = 0;

  routes.get(
    wallet + WALLET_SERVICE_PATHS.whitelist,
    ({ account }) => ({ whitelist_status: bookOf(account).whitelist }),
    access,
  );
  routes.post(
    wallet + WALLET_SERVICE_PATHS.whitelist,
    ({ account, body }) => {
      const status = Object.values(WhiteListStatus).find((word) => word === body.whitelist_status);
      if (!status) throw new UnfitField('whitelist_status', 'on or off');
      // Turning the whitelist on and turning it off are separate usages, and the codes are checked
      // against the one that applies.
      checkCodes(exchange, account, status === 'on' ? 'open_whitelist_withdraw' : 'close_whitelist_withdraw', body);
      bookOf(account).whitelist = status;
      return { whitelist_status: status };
    },
    access,
  );

  routes.get(
    wallet + WALLET_SERVICE_PATHS.addresses,
    ({ account, query }) => ({
      address: bookOf(account).addresses.filter(({ coin }) => !query.coin || coin === query.coin),
    }),
    access,
  );
  routes.post(
    wallet + WALLET_SERVICE_PATHS.addresses,
    ({ account, body }) => {
      const book = bookOf(account);
      const to = {
        coin: textField(body, 'coin'),
        chain: body.chain === undefined ? '' : textField(body, 'chain'),
        address: textField(body, 'address'),
        memo: optionalText(body, 'memo'),
      };
      // One address can be good for several chains.
      const isSame = ({ coin, chain, address, memo }: WireSavedAddress) =>
        coin === to.coin && chain === to.chain && address === to.address && memo === to.memo;
      // Coin, chain, address and memo must all match, so the same address with another memo is a
      // new entry. This comes before the tag and the codes: a repeated address is answered with
      // the tag it already has, whatever else the request holds.
      const known = book.addresses.find(isSame);
      if (known) {
        throw new Refusal(DUPLICATE_ADDRESS, 'The address is saved already', { duplicate_address_tag: known.tag });
      }
      const tag = newTag(book, body);
      const whitelist = body.whitelist === true;
      if (whitelist) checkCodes(exchange, account, 'add_whitelist_address', body);
      // The counter moves only after all checks, so a refused request uses up no id.
      const added: WireSavedAddress = { ...to, address_id: `a${++made}`, tag, whitelist };
      // The newest address comes first in the list.
      book.addresses.unshift(added);
      return added;
    },
    access,
  );
  routes.post(
    wallet + WALLET_SERVICE_PATHS.addressChanges,
    ({ account, body }) => {
      const book = bookOf(account);
      const saved = book.addresses.find(({ address_id }) => address_id === body.address_id);
      if (!saved) throw new Refusal(UNKNOWN_ADDRESS, 'There is no such address');
      // Only `add` asks for codes, as it is the one action here that puts an address on the
      // whitelist.
      switch (body.action) {
        case 'add':
          checkCodes(exchange, account, 'move_to_whitelist_address', body);
          saved.whitelist = true;
          break;
        case 'remove':
          saved.whitelist = false;
          break;
        case 'rename':
          saved.tag = newTag(book, body);
          break;
        case 'delete':
          book.addresses = book.addresses.filter((each) => each !== saved);
          break;
        default:
          throw new UnfitField('action', 'add, remove, rename or delete');
      }
      // After `delete` this is still the record that was taken out.
      return saved;
    },
    access,
  );
};

function newTag({ addresses }: Book, body: Call['body']): string {
  // Trimmed before the checks, so " Home " is stored as "Home" and clashes with an existing
  // "Home". A tag of blanks only is refused as empty, 28 characters still pass, and 29 are too
  // many.
  const tag = textField(body, 'tag').trim();
  if (!tag || tag.length > LONGEST_TAG) throw new Refusal(TAG_TOO_LONG, `A tag has 1 to ${LONGEST_TAG} characters`);
  if (addresses.some((saved) => saved.tag === tag)) throw new Refusal(DUPLICATE_TAG, `There is a "${tag}" already`);
  return tag;
}

/** Checks the codes of a change: at least one must be there, and none may be wrong. */
function checkCodes({ codes, clock }: Exchange, account: Account, usage: string, body: Call['body']): void {
  // An empty code counts as not sent. For "sms" the fields are `sms_code` and `sms_code_id`, and
  // the other kinds follow the same pattern.
  const sent = (['email', 'sms', 'voice'] as const).filter((kind) => body[`${kind}_code`]);
  const otp = optionalText(body, 'otp_code');
  if (sent.length === 0 && !otp) throw new Refusal(CODE_WRONG, 'The change wants a verification code');
  for (const kind of sent) {
    // Codes by text message and by voice both belong to the phone number.
    const address = kind === 'email' ? account.email : account.phone;
    // The result isn't used, so a code that doesn't fit has to make `check` throw.
    codes.check(textField(body, `${kind}_code_id`), address, usage, textField(body, `${kind}_code`));
  }
  const { authenticator } = account;
  // An authenticator code from an account that has no authenticator is refused too, even if
  // another valid code came with it.
  if (otp && !(authenticator && isAuthenticatorCode(authenticator, otp, clock.now()))) {
    throw new Refusal(CODE_WRONG, 'The authenticator code is wrong, type=otp');
  }
}
