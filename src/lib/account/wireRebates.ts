/** Before each call of the rebate service, after `rebateHost`. */
export const REBATE_VERSION = '/v2/';

/** GET, by the name of the call. */
export const REBATE_READS = {
  /** What the user's invitations have brought so far. */
  rebateBaseFullGet: 'rebate_full',
  rebateStatGet: 'rebate_stat',
  rebateHistoryGet: 'rebate_history',
  rebateInviteLinkListGet: 'invite_link_list',
  rebateInviteUserListGet: 'invite_user_list',
  shareCodeListGet: 'share_code_list',
  boundShareCodeInfoGet: 'bound_share_code_info',
  /** Each rebate. */
  commissionRebatesGet: 'commission/rebates',
} as const;

/** POST */
export const REBATE_CHANGES = {
  createShareCodePost: 'create_share_code',
  /** Its `operation` is a `ShareCodeUpdateType`. */
  shareCodePut: 'share_code_operation',
} as const;

/** GET, after `tradeServiceHost`: whom the user has invited. */
export const REFERRAL_PATHS = {
  mine: '/share_grid/my_referrals',
  /** Each of them, newest first; `last_id` leads on. */
  history: '/share_grid/referral_history',
  months: '/share_grid/monthly_stats',
} as const;

/** GET, after `brokerApiHost`: what that has brought, as the broker service counts it. */
export const COMMISSION_PATHS = {
  /** In all, or `from` a time on. */
  total: '/commission/',
  rebates: '/commission/rebates/',
  users: '/commission/statistics/users/',
} as const;

/** The product whose fees were shared. */
export const RebateType = {
  PERPETUAL_BOT: 'PERPETUAL_BOT',
  PERPETUAL: 'PERPETUAL',
  SPOT: 'SPOT',
  LEVERAGE_TOKEN: 'LEVERAGE_TOKEN',
  ARBITRAGE: 'ARBITRAGE',
  DUAL: 'DUAL',
} as const;
export type RebateType = (typeof RebateType)[keyof typeof RebateType];

export const CommissionType = { RETAIN: 'RETAIN', REBATE: 'REBATE' } as const;
export type CommissionType = (typeof CommissionType)[keyof typeof CommissionType];

export const ShareCodeUpdateType = { update_remark: 'update_remark', set_default: 'set_default' } as const;
export type ShareCodeUpdateType = (typeof ShareCodeUpdateType)[keyof typeof ShareCodeUpdateType];
