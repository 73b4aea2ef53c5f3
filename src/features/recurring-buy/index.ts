export { StakingPolicy } from './form/StakingPolicy';
