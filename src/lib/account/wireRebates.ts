/** First part of every path of the rebate service, at the host `rebateHost`. */
export const REBATE_VERSION = '/v2/';

/** Paths that are read with GET, by the name of the call. */
export const REBATE_READS = {
  /** Total rewards from the user's invitations. */
  rebateBaseFullGet: 'rebate_full',
  rebateStatGet: 'rebate_stat',
  rebateHistoryGet: 'rebate_history',
  rebateInviteLinkListGet: 'invite_link_list',
  rebateInviteUserListGet: 'invite_user_list',
  shareCodeListGet: 'share_code_list',
  boundShareCodeInfoGet: 'bound_share_code_info',
  /** List of single rebates. */
  commissionRebatesGet: 'commission/rebates',
} as const;

/** Paths of changes, which are sent with POST. */
export const REBATE_CHANGES = {
  createShareCodePost: 'create_share_code',
  /** Changes a referral code. `operation` is a `ShareCodeUpdateType`. */
  shareCodePut: 'share_code_operation',
} as const;

/** Paths for the people whom the user has invited, read with GET at the host `tradeServiceHost`. */
export const REFERRAL_PATHS = {
  mine: '/share_grid/my_referrals',
  /** List of invited people, newest first. `last_id` asks for the next page. */
  history: '/share_grid/referral_history',
  months: '/share_grid/monthly_stats',
} as const;

/** Paths for rewards from invitations as the broker service counts them, read with GET at the host `brokerApiHost`. */
export const COMMISSION_PATHS = {
  /** Total rewards, or those since the time `from`. */
  total: '/commission/',
  rebates: '/commission/rebates/',
  users: '/commission/statistics/users/',
} as const;

/** Products whose fees are shared with inviters. */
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
