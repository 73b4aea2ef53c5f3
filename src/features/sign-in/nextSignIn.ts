import { followAccount } from '@/core/account/accountFollowers';
import type { AccountInfo } from '@/core/account/accountInfo';
import type { RouteParams } from '@/core/navigation/routes';

let next: RouteParams['SignIn'];

const forget = {
  userChanged: ({ userId }: AccountInfo) => {
    if (userId) next = undefined;
  },
};

/**
 * Sets parameters for the next sign-in that the account tab opens, such as after a change of the password. They count
 * until somebody has signed in.
 */
export function prepareSignIn(params: RouteParams['SignIn']): void {
  followAccount(forget);
  next = params;
}

export const preparedSignIn = (): RouteParams['SignIn'] => next;
