import { type Account, Accounts, type NewAccount, type UserNumber } from './accounts';
import { Clock } from './clock';
import { Codes } from './codes';
import { textField } from './fields';
import { PasswordCheck } from './passwords';
import { SignIns } from './signIns';
import { Sockets } from './sockets';

/** Amounts by coin, as decimal texts. */
export type Balances = Readonly<Record<string, string>>;

/**
 * Carries out a command, and returns what its caller gets. An `UnfitField` or a `CommandRefused` tells why it can't be
 * carried out.
 */
export type Command = (body: Readonly<Record<string, unknown>>) => unknown;

export class CommandRefused extends Error {}

export interface ExchangeOptions {
  /** Number of markets to list. Without it there are the usual ones. */
  pairs?: number;
  /** Whether verification codes are not printed. */
  quiet?: boolean;
}

/**
 * The state that all services share. A service that keeps more resets it in `onReset`, gives new users what they start
 * with in `onAccountOpened`, and takes orders from tests and demos as a `command`. State kept in a WeakMap by Account
 * needs no reset: the accounts are made anew.
 */
export class Exchange {
  readonly clock = new Clock();
  readonly accounts = new Accounts();
  readonly signIns = new SignIns(this.clock);
  readonly codes: Codes;
  readonly passwords = new PasswordCheck(this.clock);
  readonly sockets = new Sockets();
  readonly commands = new Map<string, Command>();
  readonly reports = new Map<string, () => unknown>();
  private readonly resets: (() => void)[] = [];
  private readonly openings: ((account: Account, balances: Balances) => void)[] = [];

  constructor(readonly options: ExchangeOptions = {}) {
    this.codes = new Codes(this.clock, options.quiet ? () => {} : console.log);
  }

  onReset(putSeedStateBack: () => void): void {
    this.resets.push(putSeedStateBack);
  }

  onAccountOpened(handOut: (account: Account, balances: Balances) => void): void {
    this.openings.push(handOut);
  }

  /** Adds a command that POST `/sandbox/NAME` carries out. */
  command(name: string, command: Command): void {
    this.commands.set(name, command);
  }

  /** Adds a report that GET `/sandbox/NAME` reads. */
  report(name: string, read: () => unknown): void {
    this.reports.set(name, read);
  }

  /** The account that a command names by e-mail address or phone number. */
  accountFor(body: Readonly<Record<string, unknown>>): Account {
    const name = textField(body, 'account');
    const account = this.accounts.byName(name);
    if (!account) throw new CommandRefused(`There is no account with ${name}`);
    return account;
  }

  openAccount(number: UserNumber, details: NewAccount, balances: Balances = {}, age = 0): Account {
    const account = this.accounts.add(number, this.clock.now() - age, details);
    for (const handOut of this.openings) handOut(account, balances);
    return account;
  }

  reset(): void {
    this.sockets.cut();
    this.clock.reset();
    this.signIns.clear();
    this.codes.clear();
    this.accounts.clear();
    for (const putSeedStateBack of this.resets) putSeedStateBack();
  }
}
