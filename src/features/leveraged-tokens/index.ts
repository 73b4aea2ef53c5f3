import { useEffect } from 'react';
import { loadTexts } from '@/core/i18n/texts';
import type { OrderParams } from '@/lib/trade/api/orderRequest';
import { parseDisplay } from '@/lib/trade/symbolNames';
import { SmartTradeType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import type { LeveragedBuy, TokenOrder } from './checkLeveragedOrder';
import { screens } from './lazyScreens';

const lazyPart = lazyScreenWith('leveragedTokens', 'charts');
const Nothing = () => null;

/** Content of a sheet that tells how closely a token follows its coin now, and what its basket holds. */
export const LeverageInfoView = lazyPart(() => import('./parts/LeverageInfoView'));

/** Notice on the page of a leveraged token that it is going to be merged, or was merged. */
export const MergeNotice = lazyPart(() => import('./parts/MergeNotice'), Nothing);

/** Row for forms that buy a leveraged token: how much one order may spend. */
export const QuotaRow = lazyScreenWith('manualTrade')(() => import('./parts/QuotaRow'), Nothing);

/** Pair and side, as a request for an order or a bot names them. */
interface TokenRequest {
  base?: string;
  quote?: string;
  side?: string;
  smart_type?: string;
  /** Trigger price. */
  condition?: string;
}

const isSale = ({ side, smart_type }: TokenRequest): boolean =>
  side === ExchangeOrderSide.sell || smart_type === SmartTradeType.smart_trade_sell_only;

/** Pair and side of an order or a bot that trades a leveraged token; nothing for all others. */
export function leveragedOrderOf({ customParam, marketParam, bot }: OrderParams): TokenOrder | undefined {
  // Early stop limit orders have their settings in an inner record.
  const inner = (bot as OrderParams | undefined)?.customParam;
  const order = (customParam ?? marketParam ?? inner ?? bot ?? {}) as TokenRequest;
  const { base, quote, condition } = order;
  if (!base || !quote || !parseDisplay(base, quote).isLeverage) return undefined;
  return { pair: { base, quote }, isBuy: !isSale(order), trigger: condition };
}

const loadCheck = () => Promise.all([import('./checkLeveragedOrder'), loadTexts('leveragedTokens')]);

/**
 * Tells the user what they must know before they trade a leveraged token, and whether the order may go on. If not, they
 * have been told why.
 */
export async function checkLeveragedOrder(order: LeveragedBuy): Promise<boolean> {
  const [check] = await loadCheck();
  return check.checkLeveragedOrder(order);
}

/** Loads the check of an order and its quiz as soon as a form trades a leveraged token. */
export function useLeveragedCheck(isLeverage: boolean): void {
  useEffect(() => {
    if (!isLeverage) return;
    loadCheck().catch(() => {});
    for (const { preload } of Object.values(screens)) preload();
  }, [isLeverage]);
}
