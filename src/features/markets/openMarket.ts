/*
 * Opens the CoinMarket route and passes the whole market record, not just its name.
 */
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

export const openMarket = (symbol: SymbolRecord): void => navigate(MainRouterName.CoinMarket, { symbol });
