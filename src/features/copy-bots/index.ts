export { AdjacentRouteStore } from './AdjacentRouteStore';
