export { AccountMoveTips } from './lazyScreens';
export { useAccountUpdate } from './useAccountUpdate';
