import type { VerifyItemKind, WireMfaParams, WireVerifyItem } from '@/lib/account/wireTransactions';
import type { Account } from './accounts';
import type { Exchange } from './exchange';
import { Refusal } from './service';
import { randomText } from './signIns';

/**
 * Proof that each confirmation gives, for the confirmations that a transaction can ask for beside codes. All keys give
 * the same proof, so one of them is enough.
 */
const PROOFS = {
  hyperlink: 'link',
  kyc_face: 'face',
  captcha: 'captcha',
  passkey: 'key',
  FaceId: 'key',
  TouchId: 'key',
  Passcode: 'key',
} as const satisfies Partial<Record<VerifyItemKind, string>>;
export type ExtraKind = keyof typeof PROOFS;
export const EXTRA_KINDS = Object.keys(PROOFS) as ExtraKind[];

/** Kinds of proof that a transaction can need. All codes together are one proof. */
export type Proof = 'codes' | (typeof PROOFS)[ExtraKind];

/** A request of the user, as the app sent it. */
type Request = Readonly<Record<string, unknown>>;

/** An action that moves money. The user opens a transaction for it, and must give all proofs that the action needs. */
export interface GuardedAction {
  /** Refuses what can't be done, before anybody is asked for a code. */
  check: (account: Account, request: Request) => void;
  /** Confirmations that the action asks for beside codes. */
  extras: (account: Account, request: Request) => readonly ExtraKind[];
}

export interface Transaction {
  readonly id: string;
  readonly account: Account;
  readonly usage: string;
  readonly request: string;
  /** Text that a key signs. */
  readonly nonce: string;
  readonly needs: ReadonlySet<Proof>;
  readonly proved: Set<Proof>;
  isUsed: boolean;
}

export const TRANSACTION_REFUSED = 40_300_410;

/** Text of a request, the same whatever the order of its fields. Empty fields may be absent. */
const textOf = (request: Request) =>
  JSON.stringify(
    Object.entries(request)
      .filter(([, value]) => value !== undefined && value !== null && value !== '')
      .sort(([a], [b]) => (a < b ? -1 : 1)),
  );

export const codeItemsOf = ({ email, phone, authenticator }: Account): WireVerifyItem[] => {
  const items: WireVerifyItem[] = [
    email
      ? { verify_type: 'email', target_type: 'email', target_mask: maskEmail(email) }
      : { verify_type: 'sms', target_type: 'phone_number', target_mask: maskPhone(phone) },
  ];
  if (authenticator) items.push({ verify_type: 'google' });
  return items;
};

export const maskEmail = (email: string) => email.replace(/^([^@]{0,3})[^@]*/, '$1****');
export const maskPhone = (phone: string) => phone.replace(/^(.{6}).*(.{4})$/, '$1****$2');

function linkItemsOf({ email, phone }: Account): WireVerifyItem[] {
  const items: WireVerifyItem[] = [];
  if (email) items.push({ verify_type: 'hyperlink', target_type: 'email', target_mask: maskEmail(email) });
  if (phone) items.push({ verify_type: 'hyperlink', target_type: 'sms', target_mask: maskPhone(phone) });
  return items;
}

/** Confirmations under way, each for one request of one user. */
export class Transactions {
  private readonly actions = new Map<string, GuardedAction>();
  private readonly open = new Map<string, Transaction>();
  private readonly wishes = new Map<Account, readonly ExtraKind[]>();

  constructor(exchange: Exchange) {
    exchange.onReset(() => {
      this.open.clear();
      this.wishes.clear();
    });
  }

  /** Makes everything that a user does from now on ask for these confirmations as well. */
  alsoAskFor(account: Account, kinds: readonly ExtraKind[]): void {
    this.wishes.set(account, kinds);
  }

  guard(usage: string, action: GuardedAction): void {
    this.actions.set(usage, action);
  }

  begin(account: Account, usage: string, request: Request): WireMfaParams {
    const action = this.actions.get(usage);
    if (!action) throw new Refusal(TRANSACTION_REFUSED, `"${usage}" needs no confirmation`);
    action.check(account, request);
    const extras = [...new Set([...action.extras(account, request), ...(this.wishes.get(account) ?? [])])];
    const needs = new Set<Proof>(['codes', ...extras.map((kind) => PROOFS[kind])]);
    const [id, nonce] = [randomText(), randomText()];
    this.open.set(id, { id, account, usage, request: textOf(request), nonce, needs, proved: new Set(), isUsed: false });
    const groups = [
      ...codeItemsOf(account).map((item) => [item]),
      ...extras.map((kind) => (kind === 'hyperlink' ? linkItemsOf(account) : [{ verify_type: kind, nonce }])),
    ];
    return { txn_id: id, verify_items: groups.map((items) => ({ items })) };
  }

  /** A transaction of the user that can still be used; any other is refused. */
  find(account: Account, id: string): Transaction {
    const transaction = this.open.get(id);
    if (transaction?.account !== account || transaction.isUsed) {
      throw new Refusal(TRANSACTION_REFUSED, 'There is no such confirmation');
    }
    return transaction;
  }

  /** Carries out what was confirmed, once. A refusal leaves the confirmation good for another try. */
  carryOut<T>(account: Account, usage: string, { txn_id, ...request }: Request, act: () => T): T {
    const transaction = this.find(account, String(txn_id));
    if (transaction.usage !== usage || transaction.request !== textOf(request)) {
      throw new Refusal(TRANSACTION_REFUSED, 'Something else was confirmed');
    }
    if ([...transaction.needs].some((proof) => !transaction.proved.has(proof))) {
      throw new Refusal(TRANSACTION_REFUSED, 'The confirmation is not complete');
    }
    this.actions.get(usage)?.check(account, request);
    const result = act();
    transaction.isUsed = true;
    return result;
  }
}

const running = new WeakMap<Exchange, Transactions>();

export function transactionsOf(exchange: Exchange): Transactions {
  const known = running.get(exchange) ?? new Transactions(exchange);
  running.set(exchange, known);
  return known;
}
