import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

export const screens = {
  [MainRouterName.HomeRobotProfitRanking]: lazyScreenWith('copyBots')(() => import('./screens/RobotProfitRankPage')),
};
