/** After `collectSymbolHost`; "/list", "/add", "/cancel" and "/hot" follow. */
export const FAVORITES_PATH = '/favorites';

/** After `rebateHost`. */
export const SHARE_CODE_PATHS = {
  /** GET with `share_code`: its `ratio`. */
  ratio: '/v2/share_code_ratio',
  /** POST of `share_code`: makes its owner the user's inviter. */
  bind: '/v2/bind_share_code',
  /** GET: the inviter's `share_code`. */
  inviter: '/v2/bound_share_code_info',
} as const;
