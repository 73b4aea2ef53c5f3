import { useEffect } from 'react';
import { loadTexts } from '@/core/i18n/texts';
import type { OrderParams } from '@/lib/trade/api/orderRequest';
import { parseDisplay } from '@/lib/trade/symbolNames';
import { SmartTradeType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderSide } from '@/lib/trade/wireOrderTypes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import type { LeveragedBuy, TokenOrder } from './checkLeveragedOrder';
import { screens } from './lazyScreens';
import './routes';

const lazyPart = lazyScreenWith('leveragedTokens', 'charts');
const Nothing = () => null;

/** The content of a sheet: how far a token follows its coin now, and what is in its basket. */
export const LeverageInfoView = lazyPart(() => import('./parts/LeverageInfoView'));

/** For the page of a leveraged token: that it is going to be merged, or was. */
export const MergeNotice = lazyPart(() => import('./parts/MergeNotice'), Nothing);

/** For forms that buy a leveraged token: how much one order may spend. */
export const QuotaRow = lazyScreenWith('manualTrade')(() => import('./parts/QuotaRow'), Nothing);

/** What a request for an order or a bot tells of its pair and its side. */
interface TokenRequest {
  base?: string;
  quote?: string;
  side?: string;
  smart_type?: string;
  /** The price that it waits for. */
  condition?: string;
}

const isSale = ({ side, smart_type }: TokenRequest): boolean =>
  side === ExchangeOrderSide.sell || smart_type === SmartTradeType.smart_trade_sell_only;

/** Whether an order or a bot trades a leveraged token. */
export function leveragedOrderOf({ customParam, marketParam, bot }: OrderParams): TokenOrder | undefined {
  // The first stop limits name their order in a record of its own.
  const inner = (bot as OrderParams | undefined)?.customParam;
  const order = (customParam ?? marketParam ?? inner ?? bot ?? {}) as TokenRequest;
  const { base, quote, condition } = order;
  if (!base || !quote || !parseDisplay(base, quote).isLeverage) return undefined;
  return { pair: { base, quote }, isBuy: !isSale(order), trigger: condition };
}

const loadCheck = () => Promise.all([import('./checkLeveragedOrder'), loadTexts('leveragedTokens')]);

/** What people must know before they trade a leveraged token. Whoever is answered false has been told why. */
export async function checkLeveragedOrder(order: LeveragedBuy): Promise<boolean> {
  const [check] = await loadCheck();
  return check.checkLeveragedOrder(order);
}

/** For forms: the check and its quiz load with them once they trade a leveraged token. */
export function useLeveragedCheck(isLeverage: boolean): void {
  useEffect(() => {
    if (!isLeverage) return;
    loadCheck().catch(() => {});
    for (const { preload } of Object.values(screens)) preload();
  }, [isLeverage]);
}
