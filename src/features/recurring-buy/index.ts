export { buysPaidBy } from './dueBuys';
export { StakingPolicy } from './form/StakingPolicy';
export { useOtherBuys } from './useOtherBuys';
