import { AppState } from '../store/AppState';
import type { AccountInfo } from './accountInfo';

/** A part of the app that has something to do when the user changes. `start` lets each of them follow. */
export interface AccountFollower {
  /** It is known who is signed in, or that nobody is: at the start, after a sign-in and after a sign-out. */
  userChanged?(account: AccountInfo, previous: AccountInfo): void;
  /** The user was signed out, however that came about. */
  onResetSignOut?(): void;
  /** Something in the signed-in user's record is new. */
  infoChanged?(account: AccountInfo): void;
  /** Asks the services anew for what this part keeps of the user. */
  refresh?(account: Partial<AccountInfo>): void;
}

const followers: AccountFollower[] = [];

/** Who joins after the start hears at once who is signed in. */
export function followAccount(...added: AccountFollower[]): void {
  followers.push(...added.filter((follower) => !followers.includes(follower)));
  const account = AppState.store?.getState().accountInfo;
  if (!account?.isInitialized) return;
  const nobody: AccountInfo = { ...account, userId: undefined, isInitialized: false };
  for (const follower of added) follower.userChanged?.(account, nobody);
}

export const accountFollowers = (): readonly AccountFollower[] => followers;
