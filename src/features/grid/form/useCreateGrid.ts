import { useEffect, useRef, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { BotCreateFormProps } from '@/features/bots';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import type { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { GridCommonActions, STATE_REFUSALS } from './GridCommonActions';

interface Options {
  params: GridUserParams;
  copyType?: OrderFollowType;
  onSlippageChosen: (openPriceLimit: string) => void;
}

/** Starts the grid of a form, once however often the button is pressed. */
export function useCreateGrid(
  { tradeAPI, createBot }: BotCreateFormProps,
  { params, copyType, onSlippageChosen }: Options,
): { create: () => void; isBusy: boolean } {
  const $st = useStr();
  const sheet = useAppSheet();
  const [isBusy, setBusy] = useState(false);
  // A second press can come before the first one is drawn.
  const isRunning = useRef(false);
  const price = useRef('');
  useEffect(() => {
    price.current = params.currentPrice;
  }, [params.currentPrice]);

  const create = async () => {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    try {
      await GridCommonActions.createOrderAction({
        params,
        currentPrice: () => price.current,
        tradeAPI,
        $st,
        sheet,
        create: (request) =>
          createBot(request, params.botType, {
            followOrder: copyType && { copyType },
            // The user has insisted: another refusal is the last word.
            ownErrors: request.ignore_state ? [] : STATE_REFUSALS,
          }),
        onSlippageChosen,
      });
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
  };
  return { create: () => void create(), isBusy };
}
