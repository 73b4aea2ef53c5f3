import { useCallback } from 'react';
import { ComingSoonNotice } from '../ComingSoon';
import { useSheetWithUI } from './useSheetWithUI';

/** Opens a sheet in place of one that isn't built yet. */
export function useComingSoonSheet(): (title: string) => void {
  const { open } = useSheetWithUI();
  return useCallback(
    (title) => void open({ title, getContent: () => <ComingSoonNotice />, onClose: ({ onClose }) => onClose() }),
    [open],
  );
}
