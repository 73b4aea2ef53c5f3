import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import './routes';

const lazyScreen = lazyScreenWith('dual');
/** With the form that invests. */
const lazyProducts = lazyScreenWith('dual', 'bots', 'botDetail', 'botLife', 'orderForms', 'trading', 'identity');

export const screens = {
  FMStakingPage: lazyScreen(() => import('./screens/EarnPage')),
  DualHome: lazyScreen(() => import('./screens/DualHomePage')),
  DualOrders: lazyScreen(() => import('./screens/DualOrdersPage')),
  DualOrder: lazyScreen(() => import('./screens/DualOrderPage')),
  dual_investment: lazyProducts(() => import('./screens/DualInvestmentPage')),
  DCFMPolylineChooseDays: lazyScreen(() => import('./screens/ChooseDaysPage')),
  DCFMPolylineChooseStrike: lazyScreen(() => import('./screens/ChooseStrikePage')),
  [MainRouterName.DualCoinFMDetails]: lazyProducts(() => import('./screens/DualCoinFMDetailsPage')),
  [MainRouterName.DualCoinFMSearchPage]: lazyProducts(() => import('./screens/DualCoinFMSearchPage')),
};
