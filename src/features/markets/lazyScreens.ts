/*
 * Wraps the market screens in lazy loaders, so a screen's module is named only inside an import
 * function. The search screens share a second loader and are keyed by their route names.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('markets');

export const MarketTab = lazyScreen(() => import('./screens/MarketTabPage'));

const lazySearch = lazyScreenWith('markets', 'search');

export const screens = {
  [MainRouterName.HomeSearchPage]: lazySearch(() => import('./screens/HomeSearchPage')),
  [MainRouterName.symbolPicker]: lazySearch(() => import('./screens/SymbolPickerPage')),
  [MainRouterName.SymbolSearch]: lazySearch(() => import('./screens/SymbolSearchPage')),
};
