export { USDHistoryList } from './lazyScreens';
