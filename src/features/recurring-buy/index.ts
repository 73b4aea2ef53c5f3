export { buysPaidBy } from './dueBuys';
export { convertLimitPriceToInvalidTips } from './form/checks';
export { StakingPolicy } from './form/StakingPolicy';
export { useOtherBuys } from './useOtherBuys';
