import { AppState } from '../store/AppState';
import type { AccountInfo } from './accountInfo';

/** A part of the app that reacts when the user changes. `start` connects them. */
export interface AccountFollower {
  /**
   * Called once it is known who is signed in, or that nobody is: at the start, after a sign-in and after a sign-out.
   */
  userChanged?(account: AccountInfo, previous: AccountInfo): void;
  /** Called after every sign-out, whatever the reason. */
  onResetSignOut?(): void;
  /** Called when something in the signed-in user's record has changed. */
  infoChanged?(account: AccountInfo): void;
  /** Asks the services again for the data that this part of the app keeps about the user. */
  refresh?(account: Partial<AccountInfo>): void;
}

const followers: AccountFollower[] = [];

/**
 * Connects parts of the app to changes of the user. A part that is connected after the start hears at once who is
 * signed in.
 */
export function followAccount(...added: AccountFollower[]): void {
  followers.push(...added.filter((follower) => !followers.includes(follower)));
  const account = AppState.store?.getState().accountInfo;
  if (!account?.isInitialized) return;
  const nobody: AccountInfo = { ...account, userId: undefined, isInitialized: false };
  for (const follower of added) follower.userChanged?.(account, nobody);
}

export const accountFollowers = (): readonly AccountFollower[] => followers;
