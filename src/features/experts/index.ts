import './routes';

export { ContentList } from './lazyScreens';
