import './routes';

export { StakingSection } from './lazyScreens';
