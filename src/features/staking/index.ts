export { StakingSection } from './lazyScreens';
export { openStakingProduct } from './routes';
export { holdingText as stakingHoldingText } from './stakingTexts';
