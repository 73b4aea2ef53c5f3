import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

export const screens = {
  [MainRouterName.TaxesPage]: lazyScreenWith('tax')(() => import('./screens/TaxesLandingPage')),
  [MainRouterName.TaxesReportPage]: lazyScreenWith('tax', 'security')(() => import('./screens/TaxesReportPage')),
};
