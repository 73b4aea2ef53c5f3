import { useCallback } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import type { CardCheck } from '@/lib/trade/wireCards';
import type { MessageKey } from '@/locales/en';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import type { CardAccount } from './cardAccount';
import { openCardCheck } from './verification';

/** Text and button for a card that can pay already, by the state of its check. */
const TEXTS: Partial<Record<CardCheck, [text: MessageKey, action?: MessageKey]>> = {
  NOT_STARTED: ['card_check_not_started', 'card_check_action'],
  RESUBMISSION: ['card_guide_again_text', 'card_guide_again_action'],
  PENDING: ['card_check_pending'],
  REJECTED: ['card_check_rejected'],
};

/** Explains how far the check of a card is, with a button that opens the check if the user has to do something. */
export function useCardCheckSheet(): (account: CardAccount) => void {
  const $st = useStr();
  const sheet = useAppSheet();
  return useCallback(
    ({ card }) => {
      const [text, action] = (card.verify_status && TEXTS[card.verify_status]) ?? [];
      if (!text) return;
      const check = () => {
        sheet.dismissAll();
        openCardCheck(card.id);
      };
      const buttons = action
        ? {
            cancelButton: $st('card_check_later'),
            onCancel: sheet.dismissAll,
            confirmButton: $st(action),
            onConfirm: check,
          }
        : { confirmButton: $st('button_ok'), onConfirm: sheet.dismissAll };
      const body = <SheetContentWrap title={$st('card_check_title')} content={$st(text)} {...buttons} />;
      sheet.present(StackBottomSheetType.custom, body, ['80%']);
    },
    [$st, sheet],
  );
}
