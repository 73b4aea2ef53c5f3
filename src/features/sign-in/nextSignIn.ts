import { followAccount } from '@/core/account/accountFollowers';
import type { AccountInfo } from '@/core/account/accountInfo';
import type { RouteParams } from '@/core/navigation/routes';

let next: RouteParams['SignIn'];

const forget = {
  userChanged: ({ userId }: AccountInfo) => {
    if (userId) next = undefined;
  },
};

/** Whoever has changed their password signs in next: the account tab opens the sign-in with this, until somebody has. */
export function prepareSignIn(params: RouteParams['SignIn']): void {
  followAccount(forget);
  next = params;
}

export const preparedSignIn = (): RouteParams['SignIn'] => next;
