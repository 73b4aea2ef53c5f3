import './routes';

export { AdjacentRouteStore } from './AdjacentRouteStore';
export { type HomeBot, useHomeBots } from './lists/useHomeBots';
