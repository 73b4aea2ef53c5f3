export { AttachedStructured } from './lazyScreens';
