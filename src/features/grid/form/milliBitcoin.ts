import { firstValueFrom } from 'rxjs';
import { ExchangeSymbolCache } from '@/core/market/ExchangeSymbolCache';
import { AppState } from '@/core/store/AppState';
import { GridClassicProcessor, type GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { SelectorSheet } from '@/ui/sheets/SelectorSheet';
import type { AppSheet } from '@/ui/sheets/StackBottomSheet';

/** Investment from which a grid's orders are large enough for whole bitcoins. */
const LARGE = 3000;

/** A grid converted to the pair whose coin is a thousandth of a bitcoin. */
export function inMilliBitcoin(params: GridUserParams, symbol: SymbolRecord): GridUserParams {
  const price = <T extends string | undefined>(text: T) =>
    text ? NumberCommonUtils.formatterDecimalToStr(new SafeDecimal(text).div(1000), symbol.precision) : text;
  return {
    ...params,
    symbol,
    bottom: price(params.bottom) ?? '',
    top: price(params.top) ?? '',
    currentPrice: price(params.currentPrice) ?? '',
    triggerPrice: price(params.triggerPrice),
    stopLostPrice: price(params.stopLostPrice),
    takeProfitPrice: price(params.takeProfitPrice),
  };
}

function isValid(params: GridUserParams, $st: TextLookup): boolean {
  try {
    return Boolean(GridClassicProcessor.getCreateOrderRequest(params, $st));
  } catch {
    return false;
  }
}

/**
 * The pair with a thousandth of a bitcoin, where it suits a small grid better. Only grids of the third generation are
 * offered it.
 */
function betterPair(params: GridUserParams, $st: TextLookup): SymbolRecord | undefined {
  const { symbol, botType, invest, useAllCoins, emptyErrors } = params;
  if (botType !== ExchangeOrderType.gridV3 || symbol.base !== 'BTC' || useAllCoins || emptyErrors.length > 0) return;
  if (new SafeDecimal(invest).gte(LARGE) || AppState.getState().accountInfo.membership?.vipLevel === 'mm') return;
  const milli = ExchangeSymbolCache.spot.getCachedSymbolData()?.symbolMap.get(`MBTC_${symbol.quote}`);
  return milli && isValid(params, $st) ? milli : undefined;
}

/**
 * The pair that the grid will trade. Where another one suits it better, the user is asked first; nothing when they left
 * the question.
 */
export async function choosePair(
  params: GridUserParams,
  { $st, sheet }: { $st: TextLookup; sheet: AppSheet },
): Promise<SymbolRecord | undefined> {
  const own = params.symbol;
  const milli = betterPair(params, $st);
  if (!milli) return own;
  const [small, whole] = [milli.baseDisplay, own.baseDisplay];
  const choice = await firstValueFrom(
    SelectorSheet({
      appSheet: sheet,
      title: $st('use_quote_instead', { quote: small }),
      content: $st('investment_low_use_MBTC_instead_tip'),
      items: [
        { key: small, name: $st('use_quote_instead', { quote: small }) },
        { key: whole, name: $st('still_use_quote', { quote: whole }) },
      ],
      defaultKey: small,
    }),
  );
  if (!choice) return undefined;
  return choice === small ? milli : own;
}
