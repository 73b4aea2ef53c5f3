export const stakingIds = {
  product: (id: number) => `staking.product.${id}`,
  total: 'staking.total',
  ended: 'staking.ended',
  staked: 'staking.staked',
  stake: 'staking.stake',
  redeem: 'staking.redeem',
  claim: 'staking.claim',
  renewals: 'staking.renewals',
  operation: (type: string) => `staking.operation.${type}`,
  /** A stake of a list, by its place. */
  stakeAt: (position: number) => `staking.stakeAt.${position}`,
  renews: (position: number) => `staking.renews.${position}`,
  renewsNow: 'staking.renewsNow',
  penalty: 'staking.penalty',
  policy: 'staking.policy',
};
