export { ContentList } from './lazyScreens';
