/*
 * Lets an account ask for a file of its transactions, follow its making and fetch it. A request
 * passes `apply`, which checks it, uses up one of the account's files and notes the time span; the
 * text is written only when the file is fetched. No timer runs: the state of a file follows from
 * the exchange's clock and the moment of the request. Both editions share these steps, but have
 * separate desks and split the time at the account's move.
 */
import { ACCOUNT_MOVE_PATHS } from '@/lib/account/wireAccountMove';
import { servicePath } from '@/lib/common/wireHosts';
import {
  EARLIER_WALLET_PATH,
  EXPORT_PATHS,
  ExportRecordStatus,
  TEST_EARLIER_HOST,
  type WireExportRecord,
} from '@/lib/trade/wireExports';
import type { Account } from '../accounts';
import { UnfitField, wholeNumber } from '../fields';
import { type Call, Refusal, Reply, type Service } from '../service';
import { randomText } from '../signIns';
import { tradingOf } from '../trading/current';
import { transactionFile } from '../trading/transactionFile';

/**
 * Stands for both refusals in `apply`: no files left, and a file still in the making.
 */
const REFUSED = 40_300_910;
const BAD_TOKEN = 40_101_632;
/** Time that it takes to make a file. Afterwards it can be fetched for `LIFE_MS`. */
const MAKING_MS = 20_000;
/**
 * Seven days, counted from the request and not from the moment the file is ready.
 */
const LIFE_MS = 7 * 86_400_000;
const AT_FIRST = 5;
const FILES = '/transaction-files';

interface ExportedFile {
  readonly id: string;
  readonly account: Account;
  readonly from: number;
  readonly until: number;
  readonly askedAt: number;
}

/** An account's exports, as one edition knows them. */
interface Desk {
  left: number;
  last?: ExportedFile;
}

/**
 * Files of everything that happened in an account. For an account that moved here, the first edition makes those of the
 * time before; it is another service, with a token of its own.
 */
export const exports: Service = (routes, exchange) => {
  const { clock } = exchange;
  // Keyed by the account object, so a desk lasts no longer than its account. One account has a
  // separate allowance in each edition.
  const desks = { present: new WeakMap<Account, Desk>(), earlier: new WeakMap<Account, Desk>() };
  const files = new Map<string, ExportedFile>();
  const earlierTokens = new Map<string, Account>();
  exchange.onReset(() => {
    files.clear();
    earlierTokens.clear();
  });

  const deskOf = (edition: keyof typeof desks, account: Account): Desk => {
    // Stores a new desk at once, because callers change the object they get and expect to find it
    // again.
    const desk = desks[edition].get(account) ?? { left: AT_FIRST };
    desks[edition].set(account, desk);
    return desk;
  };
  // For a file asked for at 0, this gives `processing` up to 19,999 ms, `finish` from 20,000 ms,
  // and `invalid` from 604,800,000 ms on.
  const statusOf = ({ askedAt }: ExportedFile) => {
    if (clock.now() < askedAt + MAKING_MS) return ExportRecordStatus.processing;
    return clock.now() < askedAt + LIFE_MS ? ExportRecordStatus.finish : ExportRecordStatus.invalid;
  };

  // Times go out in whole seconds, rounded down. The path stays empty unless the file can be
  // fetched, and uses the host under which the client reached the server.
  const record = ({ left, last }: Desk, { headers }: Call): WireExportRecord => ({
    remain_num: left,
    export_record: last && {
      status: statusOf(last),
      create_time: Math.floor(last.askedAt / 1000),
      expire_time: Math.floor((last.askedAt + LIFE_MS) / 1000),
      path: statusOf(last) === ExportRecordStatus.finish ? `http://${headers.host}${FILES}/${last.id}` : '',
    },
  });
  const apply = (desk: Desk, account: Account, { body }: Call, [least, most]: [number, number]) => {
    // The request has seconds, the span milliseconds. Adding 999 takes in the whole last second:
    // 10 to 10 becomes 10,000 to 10,999 and is a valid span.
    const [from, until] = [wholeNumber(body, 'start_time') * 1000, wholeNumber(body, 'end_time') * 1000 + 999];
    if (until < from) throw new UnfitField('end_time', 'after start_time');
    if (desk.left === 0) throw new Refusal(REFUSED, 'No more files can be made for this account');
    if (desk.last && statusOf(desk.last) === ExportRecordStatus.processing) {
      throw new Refusal(REFUSED, 'The last file is still being made');
    }
    // Comes after all the checks, so a refused request costs nothing.
    desk.left -= 1;
    // Cuts the span to the part that this edition answers for.
    const times = { from: Math.max(from, least), until: Math.min(until, most), askedAt: clock.now() };
    desk.last = { id: `${randomText()}.csv`, account, ...times };
    // Earlier files stay in the map, so they can still be fetched by their path until they expire,
    // although the record shows only the newest.
    files.set(desk.last.id, desk.last);
    return {};
  };

  const host = servicePath('balanceApiHost');
  const access = { tokens: 'access' } as const;
  routes.get(host + EXPORT_PATHS.record, (call) => record(deskOf('present', call.account), call), access);
  routes.post(
    host + EXPORT_PATHS.apply,
    (call) => {
      const { account } = call;
      return apply(deskOf('present', account), account, call, [account.migratedAt ?? 0, Number.POSITIVE_INFINITY]);
    },
    access,
  );

  routes.post(
    servicePath('accountServiceHost') + ACCOUNT_MOVE_PATHS.earlierToken,
    ({ account }) => {
      const token = randomText();
      earlierTokens.set(token, account);
      return { access_token: { token } };
    },
    access,
  );
  const earlier = TEST_EARLIER_HOST + EARLIER_WALLET_PATH;
  const earlierOwner = ({ headers, query }: Call): Account => {
    // The route doesn't ask for an access token, since this service knows only the tokens given
    // out above. They last until the exchange is reset.
    const account = earlierTokens.get(headers.authorization?.replace('Bearer ', '') ?? '');
    // The first edition's service answers only apps of that edition.
    if (!account?.migratedAt || !query.client_id?.includes('_v1_')) throw new Refusal(BAD_TOKEN, 'Not signed in');
    return account;
  };
  routes.get(earlier + EXPORT_PATHS.record, (call) => record(deskOf('earlier', earlierOwner(call)), call));
  routes.post(earlier + EXPORT_PATHS.apply, (call) => {
    const account = earlierOwner(call);
    // Ends 1 ms before the present edition begins: for a move at 5,000, this one goes up to 4,999
    // and the other starts at 5,000, so no moment belongs to both.
    return apply(deskOf('earlier', account), account, call, [0, (account.migratedAt ?? 0) - 1]);
  });

  routes.get(
    `${FILES}/:id`,
    ({ params }) => {
      const file = files.get(params.id ?? '');
      // Unknown, unfinished and expired files get the same answer.
      if (!file || statusOf(file) !== ExportRecordStatus.finish) return new Reply({ message: 'No such file' }, {}, 404);
      const text = transactionFile(tradingOf(exchange), file.account.userId, file.from, file.until);
      return new Reply(Buffer.from(text), { 'content-type': 'text/csv; charset=utf-8' });
    },
    { plain: true },
  );

  /** Sets how many files the account may still ask for (`left`). Returns that number, and the path of the last file. */
  exchange.command('exports', (body) => {
    const desk = deskOf(body.earlier === true ? 'earlier' : 'present', exchange.accountFor(body));
    if (body.left !== undefined) desk.left = wholeNumber(body, 'left');
    return { left: desk.left, path: desk.last && `${FILES}/${desk.last.id}` };
  });
  /** Makes the account one that came from the first edition at a time (ms). */
  exchange.command('moved', (body) => {
    // `earlierOwner` takes 0 for an account that never moved, so only a time above 0 opens the
    // earlier service.
    exchange.accountFor(body).migratedAt = wholeNumber(body, 'at', 1);
    return {};
  });
};
