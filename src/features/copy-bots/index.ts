export { CopyBotOverview, RankedBotsOfCoin } from './lazyScreens';
export { type HomeBot, useHomeBots } from './lists/useHomeBots';
