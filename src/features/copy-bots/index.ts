import './routes';

export { type HomeBot, useHomeBots } from './lists/useHomeBots';
