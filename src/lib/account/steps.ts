import type { RequestFailure } from '../common/failure';

export interface MaskedAccount {
  /** The services write "phone" here and "phone_number" there. */
  account_type: 'email' | 'phone' | 'phone_number';
  account_value: string;
}

/** Allows someone who isn't signed in yet to have codes sent again. */
export interface CodeTokenData {
  token: string;
}

/** What a transaction asks for; alternatives stand in one group. */
export type VerifyItems = readonly { items: readonly VerifyItem[] }[];
export interface VerifyItem {
  verify_type: string;
  /** Where a code or link goes. */
  target_type?: string;
  target_mask?: string;
  nonce?: string;
}

/** What risk checks know a device by: its facts, encrypted, or before these are there its id alone. */
export type DeviceInfo = string | { device_id: string };

/** What the service tells with a step; the fields that the app knows. */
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
  /** Of a transaction: all that it asks for, and the request that it confirms. */
  verify_items?: VerifyItems;
  biz_params?: object;
  device_info?: DeviceInfo;
  [field: string]: unknown;
}

/** What the service wants to know before it goes on. */
export interface Step {
  /** Names of `VerifyType`; alternatives are joined with "|". */
  require: string[];
  data: StepData;
  /** The service's word on the last answer, when the step is asked again. */
  verify_failed?: RequestFailure;
}

export type StepAnswer = Record<string, unknown>;

export interface Answering {
  /** Nobody was asked: the answer came from what the app already had. */
  unattended?: boolean;
}

export type StepHandler = (
  step: Step,
  next: (answer: StepAnswer, how?: Answering) => void,
  fail: (error: unknown) => void,
) => void;
