import { useMemo } from 'react';
import { AccountType } from '@/lib/account/accountVocabulary';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { MessageKey } from '@/locales/en';
import type { Translate } from '../i18n/translate';
import { type AccountInfo, OtpState } from './accountInfo';

/** Places where the app asks the user to add a second factor. */
export const BindAccountTutorialScene = {
  enumNewUserBot: 'new_user_bot',
  enumOldUserBot: 'old_user_bot',
  enumTrade: 'trading',
  enumAccountSign: 'account_sign',
  enumBindBiometrics: 'bind_biometrics',
  enumWithdraw: 'withdraw',
} as const;
export type BindAccountTutorialScene = (typeof BindAccountTutorialScene)[keyof typeof BindAccountTutorialScene];

export const MultiBindTutorialScene = { enumAppOpen: 'appOpen', enumTrade: 'trade' } as const;

export const SafeVerifyType = { phone: 'phone', email: 'email', otp: 'otp' } as const;
export type SafeVerifyType = (typeof SafeVerifyType)[keyof typeof SafeVerifyType];

export interface BindData {
  scene: BindAccountTutorialScene;
  bindData: { name: string; key: SafeVerifyType }[];
}

const TITLES: Record<SafeVerifyType, MessageKey> = {
  phone: 'bind_phone_radio_title',
  email: 'bind_email_radio_title',
  otp: 'bind_otp_radio_title',
};

/** Type of the name that a user signs in with, if it is their only one and no authenticator protects the account. */
function onlyFactor({ userId, accounts, otpState }: Partial<AccountInfo>): AccountType | undefined {
  const isAlone = userId && accounts?.length === 1 && otpState && otpState !== OtpState.BOUND;
  return isAlone ? accounts[0]?.account_type : undefined;
}

const choices = (translate: Translate, ...keys: SafeVerifyType[]) =>
  keys.map((key) => ({ name: translate(TITLES[key]), key }));

/**
 * Second factors to offer to a user who has only one. With `forced` they are always offered, otherwise only when there
 * is money to protect. A forced prompt comes before a trade (`trading`) or after the sign-in.
 */
export function getBindData(
  accountInfo: Partial<AccountInfo>,
  translate: Translate,
  forced: boolean,
  trading: boolean,
  balanceUSD: DecimalInput,
): BindData | undefined {
  const factor = onlyFactor(accountInfo);
  if (!factor || !(forced || new SafeDecimal(balanceUSD).gt(0))) return undefined;
  const { enumTrade, enumAccountSign, enumOldUserBot } = BindAccountTutorialScene;
  return {
    scene: forced ? (trading ? enumTrade : enumAccountSign) : enumOldUserBot,
    bindData: factor === AccountType.email ? choices(translate, 'phone', 'otp') : choices(translate, 'otp', 'email'),
  };
}

export const useBindAccountData = (
  accountInfo: AccountInfo,
  translate: Translate,
  balanceUSD: DecimalInput,
): [BindData | undefined, undefined] =>
  useMemo(
    () => [getBindData(accountInfo, translate, false, false, balanceUSD), undefined],
    [accountInfo, translate, balanceUSD],
  );

export const useBioBindData = (accountInfo: AccountInfo, translate: Translate): BindData | undefined =>
  useMemo(() => {
    const factor = onlyFactor(accountInfo);
    if (!factor) return undefined;
    const other = factor === AccountType.email ? 'phone' : 'email';
    return { scene: BindAccountTutorialScene.enumBindBiometrics, bindData: choices(translate, other, 'otp') };
  }, [accountInfo, translate]);
