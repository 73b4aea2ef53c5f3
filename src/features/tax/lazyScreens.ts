/*
 * Maps the routes of the tax feature to their pages, each behind a dynamic import, so a page's
 * module isn't loaded just because this table is.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

/**
 * Shared by the four export pages, so that they all get the same 'exports' argument.
 */
const lazyExports = lazyScreenWith('exports');

export const screens = {
  [MainRouterName.TaxesPage]: lazyScreenWith('tax')(() => import('./screens/TaxesLandingPage')),
  [MainRouterName.TaxesReportPage]: lazyScreenWith('tax', 'security')(() => import('./screens/TaxesReportPage')),
  [MainRouterName.TransactionExportSelectPage]: lazyExports(() => import('./exports/ExportSelectPage')),
  [MainRouterName.TransactionExportPage]: lazyExports(() => import('./exports/TransactionExportPage')),
  [MainRouterName.TransactionPreExportPage]: lazyExports(() => import('./exports/EarlierExportPage')),
  [MainRouterName.TransactionApplyPage]: lazyExports(() => import('./exports/ExportAppliedPage')),
};
