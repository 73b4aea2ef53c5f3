/*
 * Bundles the trade API, sheet and text lookup that bot actions receive; the object changes only
 * when one of them does.
 */
import { useMemo } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import type { Desk } from '../BotKind';

export function useDesk(): Desk {
  const api = useTradeAPI();
  const sheet = useAppSheet();
  const $st = useStr();
  return useMemo(() => ({ api, sheet, $st }), [api, sheet, $st]);
}
