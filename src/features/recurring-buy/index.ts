export { buysPaidBy } from './form/checks';
export { StakingPolicy } from './form/StakingPolicy';
export { useOtherBuys } from './useOtherBuys';
