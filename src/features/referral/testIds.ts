export const referralIds = {
  code: 'referral.code',
  link: 'referral.link',
  /** Button that copies the "code" or the "link". */
  copy: (what: string) => `referral.copy.${what}`,
  share: (what: string) => `referral.share.${what}`,
  total: 'referral.total',
  yesterday: 'referral.yesterday',
  invited: 'referral.invited',
  updated: 'referral.updated',
  level: 'referral.level',
  /** Says for which pairs the fees count. */
  pairs: 'referral.pairs',
  details: 'referral.details',
  rebate: 'referral.rebate',
  inviter: 'referral.inviter',
  field: 'referral.field',
  next: 'referral.next',
  bind: 'referral.bind',
  discount: 'referral.discount',
};
