/*
 * Lets tests and demos steer the exchange: make users, refuse tokens, move the time, set faults,
 * cut sockets and start afresh. Each command reads its fields from the request body and throws an
 * `UnfitField` or a `CommandRefused` where it can't go on. Making an account also signs it in, and
 * a reset ends by making the ready account in the same way.
 */
import { DAY } from '@/lib/common/durations';
import { accountName, isEmail, isPhone, type KycLevel, recordPassword } from './accounts';
import { CommandRefused, type Exchange } from './exchange';
import type { Faults } from './faults';
import { amountsField, optionalText, textField, UnfitField, wholeNumber } from './fields';
import { READY_ACCOUNT } from './readyAccount';
import { isTokenKind, TOKEN_LIFE_MS } from './signIns';
import { newAuthenticatorSecret } from './totp';

const FIRST_MADE_UP_PHONE = 2_025_550_100;
type Body = Readonly<Record<string, unknown>>;

/** Adds the commands that need no service. Services add theirs with `exchange.command`. */
export function addCommands(exchange: Exchange, faults: Faults): void {
  exchange.command('accounts', (body) => makeAccount(exchange, body));
  exchange.command('tokens', (body) => {
    const kind = textField(body, 'refuse');
    if (!isTokenKind(kind)) throw new UnfitField('refuse', Object.keys(TOKEN_LIFE_MS).join(', '));
    exchange.signIns.refuse(kind, exchange.accountFor(body));
    return {};
  });
  exchange.command('clock', async (body) => {
    // Waits for the whole journey, so the time returned is the one after the move. With
    // `callsWait`, calls stay held until the next `clock` command, for which an advance of 0 is
    // enough, or until a reset.
    await exchange.clock.travel(wholeNumber(body, 'advanceMs'), body.callsWait === true);
    return { time: exchange.clock.now() };
  });
  exchange.command('faults', (body) => {
    faults.add(body);
    return {};
  });
  exchange.command('sockets', (body) => {
    const kind = textField(body, 'kind');
    if (!['cut', 'close', 'open'].includes(kind)) throw new UnfitField('kind', '"cut", "close" until "open"');
    // Of the three kinds only `close` leaves this false.
    exchange.sockets.isOpen = kind !== 'close';
    if (kind !== 'open') exchange.sockets.cut();
    return {};
  });
  exchange.command('reset', () => {
    resetExchange(exchange);
    return {};
  });
}

export function resetExchange(exchange: Exchange): void {
  // `exchange.reset` cuts the sockets but leaves this flag alone, so a `close` would outlast the
  // reset without this line.
  exchange.sockets.isOpen = true;
  exchange.reset();
  // Has to follow the reset, which clears all accounts.
  makeAccount(exchange, READY_ACCOUNT);
}

/**
 * Makes a user who signed up by e-mail, `ageDays` ago. Without an authenticator, the user can sign in from anywhere
 * without a code. With an empty `phone`, the e-mail address is the only way to sign in.
 */
function makeAccount(exchange: Exchange, body: Body): { userId: string; accessToken: string; refreshToken: string } {
  const email = accountName(textField(body, 'email'));
  const password = textField(body, 'password');
  // An empty phone means none, while an absent one gets a made-up number.
  const phone = body.phone === '' ? '' : accountName(optionalText(body, 'phone')) || madeUpPhone(exchange);
  if (!isEmail(email)) throw new UnfitField('email', 'an e-mail address');
  if (phone && !isPhone(phone)) throw new UnfitField('phone', 'a number with "+" and the area code');
  // A taken name is refused before a number is drawn or an account opened.
  for (const name of [email, phone]) {
    if (name && exchange.accounts.byName(name)) throw new CommandRefused(`There is an account with ${name} already`);
  }
  // The body comes last, so its level replaces the 2. A null does so too, and is then refused.
  const kycLevel = readKycLevel({ kycLevel: 2, ...body });
  // Drawn ahead of the account because the password is recorded together with the user id.
  const number = exchange.accounts.nextNumber();
  const account = exchange.openAccount(
    number,
    {
      email,
      phone,
      master: 'email',
      password: recordPassword(number.userId, password),
      kycLevel,
      anyDevice: true,
      authenticator: body.authenticator === true ? newAuthenticatorSecret() : undefined,
    },
    body.balances === undefined ? {} : amountsField(body, 'balances'),
    body.ageDays === undefined ? 0 : wholeNumber(body, 'ageDays') * DAY,
  );
  account.nickname = optionalText(body, 'nickname');
  if (body.edition === 'v1') account.edition = 'v1';
  else if (body.edition !== undefined) throw new UnfitField('edition', '"v1" for an account that can still move');
  // Both tokens belong to this one sign-in.
  const signIn = exchange.signIns.open(account, { clientId: 'sandbox', deviceId: 'sandbox', name: 'Sandbox' });
  return {
    userId: account.userId,
    accessToken: exchange.signIns.issue('access', signIn).text,
    refreshToken: exchange.signIns.issue('refresh', signIn).text,
  };
}

/**
 * Starts at an offset equal to the number of accounts, which is mostly free already, and counts on
 * past numbers that callers have chosen themselves.
 */
function madeUpPhone({ accounts }: Exchange): string {
  let number = FIRST_MADE_UP_PHONE + accounts.all().length;
  while (accounts.byName(`+1${number}`)) number += 1;
  return `+1${number}`;
}

/**
 * Compares strictly, so the text "2" is refused like any other unfit value.
 */
export function readKycLevel({ kycLevel: level }: Body): KycLevel {
  if (level === 0 || level === 1 || level === 2) return level;
  throw new UnfitField('kycLevel', '0, 1 or 2');
}
