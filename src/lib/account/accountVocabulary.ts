/** The kind of a name that a user signs in with. */
export const AccountType = { phoneNumber: 'phone_number', email: 'email' } as const;
export type AccountType = (typeof AccountType)[keyof typeof AccountType];

export const AccountStatus = { confirmed: 'confirmed' } as const;

/** Whether a user signed up with a name, or bound it later. */
export const AccountInfoTag = { master: 'master', bind: 'bind' } as const;
export type AccountInfoTag = (typeof AccountInfoTag)[keyof typeof AccountInfoTag];

export interface SignInName {
  account: string;
  account_type: AccountType;
  account_info_tag?: AccountInfoTag;
}

/** The service's record of a user. */
export interface UserInfo {
  uid: string;
  user_id: string;
  accounts: SignInName[];
  nickname: string;
  create_time: number;
  migrate_time?: number;
  has_bound_third: boolean;
  /** Of the picture, on the avatar host. */
  head_path: string;
}

/** What a finished sign-in or sign-up answers: a short-lived token, to be exchanged for the account's own. */
export interface SignInResult {
  token: string;
  /** The edition that the account belongs to. */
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

export interface SignedDevices {
  current_device: SignedDevice[];
  logged_device: SignedDevice[];
}

export type DeviceToRevoke =
  | { revoke_all: true }
  | {
      token_id: string;
      token_platform: string;
      token_client_id: string;
      token_device_id: string;
      token_hash: string;
    };
