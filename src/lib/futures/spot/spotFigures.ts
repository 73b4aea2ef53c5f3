import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { above0 } from '../above0';
import { CustomOrderSide, InvestSymbolSide } from '../wireFutures';
import type { SpotOrderInput } from './spotOrder';

const { formatterDecimalToStr } = NumberCommonUtils;

/** The user's balances in the two coins of a pair, as decimal texts; absent until they are known. */
export interface SpotBalances {
  /** Balance in the base coin that can be spent; `quoteBalance` is that in the quote coin. */
  baseBalance?: string;
  quoteBalance?: string;
  /** Everything that the account has of the base coin, also what is in use. */
  baseTotal?: string;
}

export interface SpotForm
  extends Pick<
    SpotOrderInput,
    'orderType' | 'investSide' | 'price' | 'invest' | 'curPrice' | 'leveragedCoinQuota' | 'leveragedCoinAccountQuota'
  > {
  symbolInfo: SymbolRecord;
  orderSide: CustomOrderSide;
  postOnly?: boolean;
}

/** Figures that an order form shows beside its fields; empty until they are known. */
export function spotFigures(form: SpotForm, { baseBalance, quoteBalance, baseTotal }: SpotBalances) {
  const { symbolInfo: symbol, orderSide, orderType, investSide, price, curPrice, invest } = form;
  const isBuy = orderSide === CustomOrderSide.BUY;
  const isBase = investSide === InvestSymbolSide.base;
  const balance = isBuy ? quoteBalance : baseBalance;
  const available = balance ? formatterDecimalToStr(balance, isBuy ? symbol.precision : symbol.amount) : '';
  const at = above0(orderType === 'limit' ? price : curPrice);
  const convert = (value: string): string => {
    if (!value || !at) return '';
    const both = isBase ? new SafeDecimal(value).div(at) : SafeDecimal.mul(value, at);
    return formatterDecimalToStr(both, isBase ? symbol.amount : symbol.precision);
  };
  const isTyped = !!above0(invest) && !!at;
  const valuePlaces = orderType === 'limit' ? symbol.precision : symbol.precisionCost;
  return {
    available,
    // A purchase is paid in the quote coin, a sale in the coin itself.
    canBuy: !at ? '' : isBuy === isBase ? convert(available) : available,
    volume: !isTyped ? '' : isBase ? formatterDecimalToStr(SafeDecimal.mul(invest, at), valuePlaces) : invest,
    amount: !isTyped ? '' : isBase ? invest : formatterDecimalToStr(new SafeDecimal(invest).div(at), symbol.amount),
    baseTotal,
  };
}
