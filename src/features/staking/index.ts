import './routes';

export { StakingSection } from './lazyScreens';
export { openStakingProduct } from './routes';
export { periodText as stakingPeriodText } from './stakingTexts';
