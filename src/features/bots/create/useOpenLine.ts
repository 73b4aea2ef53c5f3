import { useSSNCallback } from '@/features/verification';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import type { BotLine } from '../BotKind';

/** What a press on an entry of the catalogue does. */
export function useOpenLine({ open }: BotLine): () => void {
  const sheet = useAppSheet();
  const withNumber = useSSNCallback();
  return () => withNumber(() => open({ sheet }));
}
