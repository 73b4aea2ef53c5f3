/*
 * Serves what a signed-in user sees and changes about the own account: identities, nickname and
 * the devices that are signed in. Each route needs an access token, from which the account and the
 * current sign-in reach the handlers. Two helpers at the end turn an account and a sign-in into
 * the records sent out. Nothing is stored here: changes go to the account object and to the
 * exchange's sign-ins.
 */
import { servicePath } from '../../src/lib/common/wireHosts';
import type { Account } from '../accounts';
import { textField } from '../fields';
import { finished } from '../operations';
import { Refusal, type Service } from '../service';
import type { SignIn } from '../signIns';

const PATH = servicePath('accountServiceHost');

const DEVICE_IS_CURRENT = -101503;
const DEVICE_UNKNOWN = -101501;
const NICKNAME_TAKEN = -1008;
const NICKNAME_UNFIT = -1020;
const LONGEST_NICKNAME = 30;

/** Data of the account service about a signed-in user and the devices. */
export const profile: Service = (routes, { accounts, signIns }) => {
  routes.post(`${PATH}/account/user_info`, ({ account }) => finished(userInfo(account)), { tokens: 'access' });

  routes.post(
    `${PATH}/user/update_nickname`,
    ({ account, body }) => {
      const nickname = textField(body, 'nickname');
      // Spaces at either end are refused rather than trimmed, so the stored name is exactly what
      // was sent. 30 characters still pass, 31 don't.
      if (nickname !== nickname.trim() || nickname.length > LONGEST_NICKNAME) {
        throw new Refusal(NICKNAME_UNFIT, `A nickname has 1 to ${LONGEST_NICKNAME} characters`);
      }
      // The user's own account is left out, so sending the present nickname again succeeds. The
      // comparison is exact: "Ann" and "ann" can exist side by side.
      if (accounts.all().some((other) => other !== account && other.nickname === nickname)) {
        throw new Refusal(NICKNAME_TAKEN, 'Somebody else has this nickname');
      }
      account.nickname = nickname;
      return {};
    },
    { tokens: 'access' },
  );

  routes.post(
    `${PATH}/account/get_refresh_token_list`,
    ({ account, signIn }) => {
      // The sign-in that makes the call is listed apart from the others, so it must not appear
      // twice.
      const others = signIns.of(account).filter((each) => each !== signIn);
      return finished({ data: { current_device: [deviceRecord(signIn)], logged_device: others.map(deviceRecord) } });
    },
    { tokens: 'access' },
  );

  routes.post(
    `${PATH}/account/revoke_refresh_token`,
    ({ account, signIn, body }) => {
      // Only a literal true counts; with anything else a token_id is read.
      if (body.revoke_all === true) {
        signIns.endAll(account, signIn);
        return finished({});
      }
      const id = textField(body, 'token_id');
      const revoked = signIns.of(account).find((each) => each.id === id);
      if (!revoked) throw new Refusal(DEVICE_UNKNOWN, 'This device is not signed in');
      // This check comes before the end of the sign-in, so a user can't cut off the device in hand
      // by its id.
      if (revoked === signIn) throw new Refusal(DEVICE_IS_CURRENT, 'This device signs out by itself');
      signIns.end(revoked);
      return finished({});
    },
    { tokens: 'access' },
  );
};

function userInfo(account: Account): Record<string, unknown> {
  const identity = (name: string, type: string, isMaster: boolean) => ({
    account: name,
    account_type: type,
    account_info_tag: isMaster ? 'master' : 'bind',
  });
  const identities = [
    identity(account.email, 'email', account.master === 'email'),
    identity(account.phone, 'phone_number', account.master === 'phone'),
  ];
  return {
    uid: account.uid,
    user_id: account.userId,
    accounts: identities.filter((each) => each.account !== ''),
    nickname: account.nickname,
    create_time: account.createdAt,
    migrate_time: account.migratedAt ?? 0,
    has_bound_third: account.identities.size > 0,
    head_path: account.picture,
  };
}

function deviceRecord({ id, device, at }: SignIn): Record<string, unknown> {
  // The platform is the second part of the client id: "app_ios_1" gives "ios", and an id without
  // an underscore gives "web".
  const [, platform = 'web'] = device.clientId.split('_');
  return {
    token_id: id,
    hash: id.slice(0, 8),
    platform,
    client_id: device.clientId,
    device_id: device.deviceId,
    device_info: JSON.stringify({ device_name: device.name || undefined, ip_loc: 'San Francisco, US' }),
    ip: '127.0.0.1',
    // The time is in UTC, but the services write no zone.
    create_time: new Date(at).toISOString().replace('Z', ''),
  };
}
