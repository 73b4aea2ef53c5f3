import type { RequestFailure } from '../common/failure';

export interface MaskedAccount {
  /** Kind of the account. The services write either "phone" or "phone_number". */
  account_type: 'email' | 'phone' | 'phone_number';
  account_value: string;
}

/** Token with which a user who isn't signed in yet can have codes sent again. */
export interface CodeTokenData {
  token: string;
}

/** Proofs that a transaction wants. Alternatives are in one group. */
export type VerifyItems = readonly { items: readonly VerifyItem[] }[];
export interface VerifyItem {
  verify_type: string;
  /** Kind of address to which a code or link is sent. `target_mask` is the address, partly hidden. */
  target_type?: string;
  target_mask?: string;
  nonce?: string;
}

/** Data by which risk checks recognize a device: its properties, encrypted, or its id alone until these are known. */
export type DeviceInfo = string | { device_id: string };

/** Data that the service sends with a step, as far as the app knows the fields. */
export interface StepData {
  user_id?: string;
  salt?: string;
  srp_B?: string;
  key?: string;
  key_ver?: string;
  email_code_id?: string;
  sms_code_id?: string;
  captcha_data?: string;
  key_type?: string;
  site_key?: string;
  maskAccounts?: MaskedAccount[];
  verification_code_token_data?: CodeTokenData;
  lang?: string;
  /** Proofs that a transaction wants. `biz_params` is the request that the transaction confirms. */
  verify_items?: VerifyItems;
  biz_params?: object;
  device_info?: DeviceInfo;
  [field: string]: unknown;
}

/** Things that the service wants to know before an operation goes on. */
export interface Step {
  /** Names of `VerifyType`; alternatives are joined with "|". */
  require: string[];
  data: StepData;
  /** Reason for which the last answer was refused, when the step is asked again. */
  verify_failed?: RequestFailure;
}

export type StepAnswer = Record<string, unknown>;

export interface Answering {
  /** True when the app answered with data that it already had, without asking the user. */
  unattended?: boolean;
}

export type StepHandler = (
  step: Step,
  next: (answer: StepAnswer, how?: Answering) => void,
  fail: (error: unknown) => void,
) => void;
