/** Paths for accounts that move from the first edition to the second, at the host `accountServiceHost`. */
export const ACCOUNT_MOVE_PATHS = {
  /** GET tells whether the account came from the first edition, and when. */
  origin: '/account/is_user_from_us_v1',
  /** POST answers a token for the services of the first edition. */
  earlierToken: '/account/get_us_v1_token',
} as const;

/** Paths for the move of an account, at the host `botTradeHost`. */
export const MOVE_PATHS = {
  /** POST starts the move. */
  apply: '/apis/user/migrate/apply',
  /** GET answers the state of the move. */
  check: '/apis/user/migrate/check',
} as const;

/** States in which a move has ended. In all other states it goes on. */
export const MoveEnd = { completed: 'COMPLETED', failed: 'FAILED' } as const;

export interface WireMoveState {
  status: string;
  /** Token for the sign-in to the second edition. */
  manual_token?: string;
}

/** Pages of the website: the first one starts the move, the others list what the account had before. */
export const MOVE_PAGES = {
  start: '/en-US/account_update',
  orders: '/en-US/balance/account_update/upgraded',
  bots: '/en-US/pre_upgrade_history/bots',
  manual: '/en-US/pre_upgrade_history/manual',
  guide: '/blog/guide-for-account-upgrade/',
} as const;
