import './routes';

export { RankedBotsOfCoin } from './lazyScreens';
export { type HomeBot, useHomeBots } from './lists/useHomeBots';
