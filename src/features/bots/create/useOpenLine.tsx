/*
 * Turns an entry of the catalogue into a press handler. An entry with `modes` first shows a sheet
 * to choose one of them, and any other opens directly. Both ways start inside the callback given
 * to `useSSNCallback`.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useSSNCallback } from '@/features/identity';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import type { BotLine } from '../BotKind';
import { ModeList } from './ModeList';

/** Returns a function that opens an entry in the catalogue of new bots. */
export function useOpenLine(line: BotLine): () => void {
  const $st = useStr();
  const sheet = useAppSheet();
  const { open } = useSheetWithUI();
  const withNumber = useSSNCallback();
  const chooseMode = (modes: Parameters<typeof ModeList>[0]['modes']) =>
    open({
      title: $st('catalogue_title'),
      getContent: ({ onClose }) => (
        <ModeList
          modes={modes}
          onChoose={(mode) => {
            // The mode gets the `sheet` of `useAppSheet`, whereas `onClose` belongs to the sheet
            // with the list.
            mode.open({ sheet });
            onClose();
          }}
        />
      ),
      onClose: ({ onClose }) => onClose(),
    });
  return () => withNumber(() => void ('modes' in line ? chooseMode(line.modes) : line.open({ sheet })));
}
