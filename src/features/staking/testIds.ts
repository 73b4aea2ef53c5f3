/**
 * Gives screens and tests the same ids for staking elements, all starting with `staking.`;
 * repeated elements add their own key, so product 5 becomes `staking.product.5`.
 */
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
  /** Stake in a list, by its position. */
  stakeAt: (position: number) => `staking.stakeAt.${position}`,
  renews: (position: number) => `staking.renews.${position}`,
  renewsNow: 'staking.renewsNow',
  penalty: 'staking.penalty',
  policy: 'staking.policy',
};
