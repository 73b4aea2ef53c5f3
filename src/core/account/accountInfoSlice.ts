import type { Slice } from '../store/AppState';

declare module '../store/AppState' {
  interface RootState {
    accountInfo: AccountInfo;
  }
}

/** The signed-in user; without `userId` nobody is signed in. */
export interface AccountInfo {
  userId?: string;
}

const SIGNED_OUT: AccountInfo = {};

export const accountInfoSlice: Slice<AccountInfo> = {
  reducer: (state = SIGNED_OUT) => state,
};
