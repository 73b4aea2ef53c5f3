/*
 * Signs users in and out and renews their tokens. Signing in takes two calls: the first proves the
 * password, asks for a code if one is needed and ends with a voucher; the second trades that
 * voucher for an access and a refresh token. Later the refresh token alone is enough to get new
 * ones. The helpers for the code, the voucher and the device are exported for other flows.
 */
import { servicePath } from '../../src/lib/common/wireHosts';
import type { Account } from '../accounts';
import { type CodeKind, confirm } from '../confirmation';
import type { Exchange } from '../exchange';
import { textField } from '../fields';
import { addOperation, finished, type Steps } from '../operations';
import { type Call, Refusal, Reply, type Service } from '../service';
import { type Device, randomText, type Token } from '../signIns';

const PATH = servicePath('accountServiceHost');

export const NO_ACCOUNT = -1203;
const SIGN_IN_ENDED = -20202;
const VOUCHER_REFUSED = -2;

export const signIn: Service = (routes, exchange) => {
  const { accounts, signIns, passwords } = exchange;

  addOperation(routes, exchange, `${PATH}/account/login_v3`, function* (call) {
    const name = textField(call.body, 'account');
    const account = accounts.byName(name);
    if (!account) throw new Refusal(NO_ACCOUNT, 'There is no such account');
    // The steps run strictly in turn: the code is asked for only after the password is proven, and
    // the voucher comes last. A refusal in either ends the operation.
    yield* passwords.prove(account, textField(call.body, 'srp_A'));
    // A name with "@" was an email address, so the code goes there; otherwise it goes to the
    // phone.
    yield* confirmUser(exchange, account, readDevice(call), 'login', name.includes('@'));
    return vouch(exchange, account, call);
  });

  routes.post(`${PATH}/account/login_by_token`, ({ body }) => {
    // A voucher that can't be redeemed yields nothing, and no token is issued.
    const opened = signIns.redeem(textField(body, 'token'));
    if (!opened) throw new Refusal(VOUCHER_REFUSED, 'This sign-in has taken too long: start again');
    const tokens = {
      access_token: tokenRecord(signIns.issue('access', opened)),
      refresh_token: tokenRecord(signIns.issue('refresh', opened)),
      apple_email_changed: false,
    };
    const sid = Buffer.from(randomText(), 'hex').toString('base64');
    return new Reply(finished(tokens), { 'set-cookie': `sid=${sid}; Path=/; Domain=zorvik.test; HttpOnly` });
  });

  // Both routes take a refresh token and differ only in the kind of token that they issue for its
  // sign-in.
  for (const kind of ['access', 'refresh'] as const) {
    routes.post(`${PATH}/account/refresh_${kind}_token`, ({ body }) => {
      const refreshToken = signIns.find('refresh', textField(body, 'refresh_token'));
      if (!refreshToken) throw new Refusal(SIGN_IN_ENDED, 'The sign-in has ended');
      return finished(tokenRecord(signIns.issue(kind, refreshToken.signIn)));
    });
  }

  // The app reports how human its user looks; here everybody counts as human.
  routes.post(`${PATH}/account/pre_auth`, () => finished({}));

  routes.post(
    `${PATH}/account/logout`,
    (call) => {
      signIns.end(call.signIn);
      return finished({});
    },
    { tokens: 'access' },
  );

  routes.post(
    `${PATH}/account/logout_all`,
    ({ account }) => {
      // No sign-in is passed as an exception, so the one that makes this call ends too.
      signIns.endAll(account);
      return finished({});
    },
    { tokens: 'access' },
  );
};

/** Asks for a code where the password, or Apple or Google, isn't enough. */
export function* confirmUser(
  exchange: Exchange,
  account: Account,
  device: Device,
  usage: string,
  byEmail = account.email !== '',
): Steps<void> {
  const { email, phone, authenticator } = account;
  let kind: CodeKind = byEmail ? 'email_code' : 'sms_code';
  // An authenticator takes precedence over email and phone, and its code is asked for even on a
  // known device. Without one, a known device or an account that allows any device needs no code.
  if (authenticator) kind = 'verify_otp';
  else if (account.anyDevice || account.devices.has(device.deviceId)) return;
  yield* confirm(exchange, { usage, kinds: [kind], email, phone, authenticator });
}

/** The result of a finished sign-in or sign-up. */
export function vouch(exchange: Exchange, account: Account, call: Call): { token: string; app: string } {
  return { token: exchange.signIns.vouchFor(account, readDevice(call)), app: account.edition };
}

/**
 * The device is described in the query, not in the body. Missing parts become empty, and trimming
 * removes the space left over when brand or model is absent.
 */
export function readDevice({ query }: Call): Device {
  const { client_id: clientId = '', device_id: deviceId = '', brand = '', model = '' } = query;
  return { clientId, deviceId, name: `${brand} ${model}`.trim() };
}

function tokenRecord({ text, expiresAt }: Token): { token: string; expire_at: number } {
  // Expiry is kept in milliseconds but sent in whole seconds, rounded down: 5,999 becomes 5, so a
  // token never seems to last longer than it does.
  return { token: text, expire_at: Math.floor(expiresAt / 1000) };
}
