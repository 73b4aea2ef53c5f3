/** Path for favorites at the host `collectSymbolHost`, continued by "/list", "/add", "/cancel" or "/hot". */
export const FAVORITES_PATH = '/favorites';

/** Paths for referral codes, at the host `rebateHost`. */
export const SHARE_CODE_PATHS = {
  /** GET with `share_code` answers its `ratio`. */
  ratio: '/v2/share_code_ratio',
  /** POST with `share_code` makes its owner the user's inviter. */
  bind: '/v2/bind_share_code',
  /** GET answers the `share_code` of the user's inviter. */
  inviter: '/v2/bound_share_code_info',
} as const;
