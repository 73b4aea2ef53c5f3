import { useState } from 'react';
import { isSameStop, type StopDraft, stopChanges } from './stopDraft';

interface StopStart {
  /** The stop before the user types anything. It may become known later. */
  start: StopDraft;
  /** Largest amount that a stop can close. */
  tradeQty: string;
}

/** Holds the user's input for a stop. */
export function useStopDraft({ start, tradeQty }: StopStart) {
  const [edited, edit] = useState<Partial<StopDraft>>({});
  const { closeQty = tradeQty, ...typed } = { ...start, ...edited };
  const draft: StopDraft = { ...typed, closeQty };
  const change = (news: Partial<StopDraft>) => edit((before) => ({ ...before, ...news }));
  return {
    draft,
    changePrice: (price: string) => change(stopChanges.price(price)),
    changePercent: (percent: string) => change(stopChanges.percent(percent)),
    changeProfit: (profit: string) => change(stopChanges.profit(profit)),
    setPriceType: (priceType: StopDraft['priceType']) => change({ priceType }),
    setCloseMode: (closeMode: StopDraft['closeMode']) => change(stopChanges.closeMode(closeMode)),
    setCloseQty: (closeQty: string) => change({ closeQty }),
    toggleCheckLimit: (checkLimit: boolean) => change(stopChanges.checkLimit(checkLimit)),
    changeTriggerLimitPrice: (triggerLimitPrice: string) => change({ triggerLimitPrice }),
    checkUserModified: () => !isSameStop(draft, start),
    resetParams: () => edit({}),
  };
}
