/*
 * Supplies order tests with a contract, the account data around it and a purchase form that fit
 * together in round numbers. A test passes only what differs, and its values are spread last, so
 * they win. The spread is shallow: whoever replaces info has to give both leverage and margin
 * type.
 */
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { wireAccount } from '../account/fixtures';
import { toAccount } from '../account/toAccount';
import type { WireFuturesAccount } from '../wireFuturesRecords';
import type { FuturesForm, KnownOfOrder } from './tradeParamsOf';

const NONE = { min: null, max: null };

/** For tests: a contract with round terms, at a price of 100. */
export const CONTRACT: SymbolRecord = {
  symbol: 'BTC.PERP/USDT',
  base: 'BTC.PERP',
  quote: 'USDT',
  baseDisplay: 'BTC',
  quoteDisplay: 'USDT',
  isLeverage: false,
  isSpot: false,
  symbolType: 'future_perpetual',
  precision: 2,
  amount: 3,
  precisionCost: 2,
  limit: {
    amount: { min: 0.001, max: 1000 },
    dumping: { min: 0.001, max: 500 },
    spending: { min: 5, max: 50_000 },
    cost: { min: 5, max: null },
    price: NONE,
  },
  originData: { max_impact_limit: '0.05', max_impact_market: '0' },
};

/**
 * The only tier: up to a value of 100000, a position must keep 1 % of its value, with nothing
 * deducted. Liquidation prices can therefore be worked out by hand.
 */
const row = { row_num: 1, notional_limit: '100000', maint_margin_ratio: '0.01', quick_deduction: '0' };

/**
 * For tests: everything that an order depends on, with a leverage of 10 and a fee of 0.1 % for orders that don't wait.
 */
export const known = (account: Partial<WireFuturesAccount> = {}, rest: KnownOfOrder = {}): Required<KnownOfOrder> => ({
  account: toAccount(wireAccount(account)),
  info: { leverage: 10, marginType: 'CROSS' },
  feeRate: { makerFeeRate: '0', takerFeeRate: '0.001' },
  leverageConfig: { symbol: CONTRACT.symbol, rows: [{ ...row, max_leverage: '20' }] },
  markPrice: '100',
  ...rest,
});

/**
 * A limit purchase of 1 at 100 is worth 100, so it takes a margin of 10 at the leverage in known.
 */
export const buying = (rest: Partial<FuturesForm> = {}): FuturesForm => ({
  symbolInfo: CONTRACT,
  orderSide: 'buy',
  orderTypeUI: 'limit',
  reduceOnly: false,
  postOnly: false,
  investSide: 'base',
  price: '100',
  qty: '1',
  curPrice: '100',
  ...rest,
});
