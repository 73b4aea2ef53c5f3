/*
 * Begins transactions and collects proofs for them: verification codes, a link opened elsewhere,
 * or a face check. Links and face checks are kept in lists that a reset empties, and each entry
 * points to its transaction. Both work in two halves: the signed-in client starts the step and
 * asks for its result, while a route that takes no account, used by the link's page or in the
 * vendor's place, completes it. Completion adds a mark to the transaction's `proved` set.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { TEST_VENDOR_PATH } from '@/lib/account/wireIdentity';
import { type FACE_RESULTS, OPEN_TRANSACTION_PATH, TRANSACTION_PATHS } from '@/lib/account/wireTransactions';
import { servicePath } from '@/lib/common/wireHosts';
import { CODE_WRONG } from '../codes';
import { CommandRefused } from '../exchange';
import { optionalText, recordField, textField, UnfitField } from '../fields';
import { type Call, Refusal, Reply, type Service } from '../service';
import { randomText } from '../signIns';
import { isAuthenticatorCode } from '../totp';
import { codeItemsOf, TRANSACTION_REFUSED, type Transaction, transactionsOf } from '../transactions';
import { readDevice } from './devices';

const LINK_LIFE_MS = 5 * 60_000;
const FACE_CHECK_MS = 1500;
const PAGE = join(__dirname, '..', 'pages', 'confirmLink.html');
const PAGE_PATH = '/confirm-withdrawal';

/**
 * A link has two identifiers with different powers. `id` is part of the address that is sent and
 * is enough to confirm; `codeId` goes to the client that asked, which can merely look up the state
 * with it.
 */
interface Link {
  readonly id: string;
  readonly codeId: string;
  readonly transaction: Transaction;
  readonly to: string;
  readonly at: number;
  isConfirmed: boolean;
}

/**
 * `token` starts the check and `id` asks for its result. The result goes from NOT_STARTED to
 * PENDING and then to PASSED or FAILED.
 */
interface FaceCheck {
  readonly id: string;
  /** Admits the user to the vendor's check. */
  readonly token: string;
  readonly transaction: Transaction;
  result: (typeof FACE_RESULTS)[number];
}

/** Codes, links and faces by which users confirm what moves their money. */
export const transactions: Service = (routes, exchange) => {
  const host = servicePath('accountServiceHost');
  const access = { tokens: 'access' } as const;
  const { codes, clock } = exchange;
  const all = transactionsOf(exchange);
  let links: Link[] = [];
  let faces: FaceCheck[] = [];
  exchange.onReset(() => {
    links = [];
    faces = [];
  });

  routes.post(
    servicePath('walletApiHost') + OPEN_TRANSACTION_PATH,
    ({ account, body }) => {
      if (typeof body.device_info === 'string') readDevice(body.device_info);
      return all.begin(account, textField(body, 'usage'), recordField(body, 'biz_params'));
    },
    access,
  );

  routes.post(
    host + TRANSACTION_PATHS.codes,
    ({ account, body }) => {
      const { usage, proved } = all.find(account, textField(body, 'txn_id'));
      // The items have to pass one after another. The first wrong code throws, so `codes` isn't
      // marked as proved by a part of them.
      for (const { verify_type } of codeItemsOf(account)) {
        if (verify_type === 'google') {
          if (isAuthenticatorCode(account.authenticator ?? '', optionalText(body, 'google_code'), clock.now()))
            continue;
          throw new Refusal(CODE_WRONG, 'The authenticator code is wrong, type=otp');
        }
        // The kind also selects the fields to read: a request with `voice_code` is checked by
        // `voice_code_id` and `voice_code`, otherwise the phone's code comes from `sms_code_id`
        // and `sms_code`.
        const kind = verify_type === 'email' ? 'email' : body.voice_code ? 'voice' : 'sms';
        const address = kind === 'email' ? account.email : account.phone;
        try {
          codes.check(optionalText(body, `${kind}_code_id`), address, usage, optionalText(body, `${kind}_code`));
        } catch (error) {
          // Adds the kind to the message, as in "type=sms", because one request may carry several
          // codes and the error code alone doesn't tell which was wrong. Other errors pass through
          // unchanged.
          throw error instanceof Refusal ? new Refusal(error.code, `${error.message}, type=${kind}`) : error;
        }
      }
      proved.add('codes');
      return {};
    },
    access,
  );

  routes.post(
    host + TRANSACTION_PATHS.sendLink,
    ({ account, headers, body }) => {
      checkLinkUsage(body);
      const transaction = all.find(account, textField(body, 'txn_id'));
      const to = body.type === 'email' ? account.email : account.phone;
      // Refuses an account without such an address, and a transaction that doesn't ask for a link.
      // `to` is therefore not empty in any stored link.
      if (!to || !transaction.needs.has('link')) throw new Refusal(TRANSACTION_REFUSED, 'No link can be sent there');
      const link = { id: randomText(), codeId: randomText(), transaction, to, at: clock.now(), isConfirmed: false };
      links.push(link);
      if (!exchange.options.quiet) console.log(`Confirmation link for ${to}: http://${headers.host}${pathOf(link)}`);
      return { code_id: link.codeId };
    },
    access,
  );
  routes.post(
    host + TRANSACTION_PATHS.link,
    ({ account, body }) => {
      checkLinkUsage(body);
      const codeId = textField(body, 'code_id');
      // The account is compared too, so a `code_id` of another user is answered like an unknown
      // one.
      const link = links.find((each) => each.codeId === codeId && each.transaction.account === account);
      if (!link) throw new Refusal(TRANSACTION_REFUSED, 'No such link was sent');
      return { is_confirmed: link.isConfirmed };
    },
    access,
  );

  const linkOf = (id: string): Link => {
    const link = links.find((each) => each.id === id);
    // An unknown link and an old one get the same refusal. The limit is inclusive: a link works at
    // exactly 300000 ms and is refused at 300001.
    if (!link || clock.now() - link.at > LINK_LIFE_MS) throw new Refusal(TRANSACTION_REFUSED, 'The link has expired');
    return link;
  };
  const anybody = { bare: true } as const;
  routes.post(
    host + TRANSACTION_PATHS.openLink,
    ({ body }) => {
      // Called for its refusal alone: opening a link checks it but doesn't confirm it.
      linkOf(textField(body, 'link_id'));
      return {};
    },
    anybody,
  );
  routes.post(
    host + TRANSACTION_PATHS.confirmLink,
    ({ body }) => {
      const link = linkOf(textField(body, 'link_id'));
      // Two records of one event: the flag answers the client that polls, and the mark in `proved`
      // counts for the transaction.
      link.isConfirmed = true;
      link.transaction.proved.add('link');
      return {};
    },
    anybody,
  );
  routes.get(
    `${PAGE_PATH}/:link`,
    ({ params }) => {
      // The id comes from the address, so it is percent-encoded before it enters the HTML;
      // characters such as `<` and double quotes can't end up there as markup. The page is served
      // for unknown ids as well, since validity is checked when it calls the routes inserted here.
      const page = readFileSync(PAGE, 'utf8')
        .replaceAll('{link}', encodeURIComponent(params.link ?? ''))
        .replace('{open}', host + TRANSACTION_PATHS.openLink)
        .replace('{confirm}', host + TRANSACTION_PATHS.confirmLink);
      return new Reply(Buffer.from(page), { 'content-type': 'text/html; charset=utf-8' });
    },
    { plain: true },
  );

  routes.post(
    host + TRANSACTION_PATHS.faceParams,
    ({ account, body }) => {
      const transaction = all.find(account, textField(body, 'txn_id'));
      const check: FaceCheck = { id: randomText(), token: randomText(), transaction, result: 'NOT_STARTED' };
      faces.push(check);
      return { token: check.token, request_id: check.id };
    },
    access,
  );
  // Stands in for the vendor, which looks at the face for a moment.
  routes.post(
    `${TEST_VENDOR_PATH}/faces`,
    ({ body }) => {
      const token = textField(body, 'token');
      const check = faces.find((each) => each.token === token);
      if (!check) throw new Refusal(TRANSACTION_REFUSED, 'This token admits nobody');
      check.result = 'PENDING';
      // The outcome is applied after 1500 ms of the sandbox clock; until then the client reads
      // PENDING. Any `result` other than "FAILED", even a missing one, passes.
      clock.after(FACE_CHECK_MS, () => {
        check.result = body.result === 'FAILED' ? 'FAILED' : 'PASSED';
        if (check.result === 'PASSED') check.transaction.proved.add('face');
      });
      return {};
    },
    anybody,
  );
  routes.post(
    host + TRANSACTION_PATHS.face,
    ({ account, body }) => {
      const id = textField(body, 'request_id');
      const check = faces.find((each) => each.id === id && each.transaction.account === account);
      if (!check) throw new Refusal(TRANSACTION_REFUSED, 'No such check was begun');
      return { result: check.result };
    },
    access,
  );

  /** Returns the path of the last confirmation link that a user got. */
  exchange.command('link', (body) => {
    const { email, phone } = exchange.accountFor(body);
    // Searches from the end, because links are appended as they are sent. A missing email or phone
    // matches nothing, as `to` is set in each link.
    const link = links.findLast(({ to }) => to === email || to === phone);
    if (!link) throw new CommandRefused('No link was sent');
    return { path: pathOf(link) };
  });
};

/** Links have one usage, whatever they confirm. */
function checkLinkUsage({ usage }: Call['body']): void {
  if (usage !== 'withdraw') throw new UnfitField('usage', '"withdraw"');
}

/**
 * Handlers above use this constant before its line, which works because they run after the module
 * has been loaded.
 */
const pathOf = ({ id }: Link) => `${PAGE_PATH}/${id}`;
