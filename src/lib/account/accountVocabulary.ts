import { isRecord } from '../common/isRecord';
import { flag, listOf, number, oneOf, type ReadBy, type Reader, recordOf, text } from '../common/readers';

/** Kinds of names with which a user can sign in. */
export const AccountType = { phoneNumber: 'phone_number', email: 'email' } as const;
export type AccountType = (typeof AccountType)[keyof typeof AccountType];

export const AccountStatus = { confirmed: 'confirmed' } as const;

/** Whether a user signed up with an email address or phone number, or added it later. */
export const AccountInfoTag = { master: 'master', bind: 'bind' } as const;
export type AccountInfoTag = (typeof AccountInfoTag)[keyof typeof AccountInfoTag];

export const readSignInName = recordOf(
  {
    account: text,
    account_type: oneOf(Object.values(AccountType)),
    account_info_tag: oneOf(Object.values(AccountInfoTag)),
  },
  'account',
  'account_type',
);
export type SignInName = ReadBy<typeof readSignInName>;

/** The service's record of a user. */
export const readUserInfo = recordOf(
  {
    uid: text,
    user_id: text,
    accounts: listOf(readSignInName),
    nickname: text,
    create_time: number,
    migrate_time: number,
    has_bound_third: flag,
    /** Path of the user's picture at the avatar host. */
    head_path: text,
  },
  'user_id',
);
export type UserInfo = ReadBy<typeof readUserInfo>;

/** Result of a sign-in or sign-up: a short-lived token, which is exchanged for the account's own tokens. */
export interface SignInResult {
  token: string;
  /** Edition to which the account belongs. */
  app: 'v1' | 'v2';
}

export interface SignedDevice {
  token_id: string;
  hash: string;
  platform: string;
  client_id: string;
  device_id: string;
  device_info: string;
  ip: string;
  create_time: string;
}

const readDevices = listOf((value) => (isRecord(value) ? (value as unknown as SignedDevice) : undefined));
const readDeviceLists = recordOf({ current_device: readDevices, logged_device: readDevices });

export interface SignedDevices {
  current_device: SignedDevice[];
  logged_device: SignedDevice[];
}

/** Reads the lists of devices from the answer or from its `data`. An empty list can be missing, but never both. */
export const readSignedDevices: Reader<SignedDevices> = (answer) => {
  const places = [answer, isRecord(answer) ? answer.data : undefined].map(readDeviceLists);
  const lists = places.find((place) => place?.current_device || place?.logged_device);
  return lists && { current_device: [], logged_device: [], ...lists };
};

export type DeviceToRevoke =
  | { revoke_all: true }
  | {
      token_id: string;
      token_platform: string;
      token_client_id: string;
      token_device_id: string;
      token_hash: string;
    };
