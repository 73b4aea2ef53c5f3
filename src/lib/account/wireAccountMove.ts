/** How accounts of the first edition come to the second one. After `accountServiceHost`. */
export const ACCOUNT_MOVE_PATHS = {
  /** GET: whether the account came from there, and when. */
  origin: '/account/is_user_from_us_v1',
  /** POST: a token for the services of that edition. */
  earlierToken: '/account/get_us_v1_token',
} as const;

/** After `botTradeHost`. */
export const MOVE_PATHS = {
  /** POST: begins the move. */
  apply: '/apis/user/migrate/apply',
  /** GET: how it stands. */
  check: '/apis/user/migrate/check',
} as const;

/** The states in which a move has ended; it goes on in all others. */
export const MoveEnd = { completed: 'COMPLETED', failed: 'FAILED' } as const;

export interface WireMoveState {
  status: string;
  /** For the sign-in to the second edition. */
  manual_token?: string;
}

/** Pages of the web site: the first one starts the move, the others list what the account had before. */
export const MOVE_PAGES = {
  start: '/en-US/account_update',
  orders: '/en-US/balance/account_update/upgraded',
  bots: '/en-US/pre_upgrade_history/bots',
  manual: '/en-US/pre_upgrade_history/manual',
  guide: '/blog/guide-for-account-upgrade/',
} as const;
