import './routes';

export { AttachedStructured } from './lazyScreens';
