import { firstValueFrom } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import type { ThirdType } from '@/core/account/accountInfo';
import { getHostConfig } from '@/core/host/HostConfig';
import { AccountService, type ThirdAccountData } from '@/lib/account/AccountService';
import type { SignInResult } from '@/lib/account/accountVocabulary';

/** Asks the service what it knows of an Apple or Google identity. */
export const accountVerify = (token: string, type: ThirdType): Promise<ThirdAccountData> =>
  firstValueFrom(AccountService.verifyThirdAccount({ token, type }));

/** Creates an account for a verified Apple or Google identity. */
export const accountRegister = (token: string): Promise<SignInResult> =>
  AccountManager.shared.qvAccount.thirdRegister({ token, host: getHostConfig().accountHost }, (_step, _next, fail) =>
    fail(new Error('A new account needs no verification')),
  );
