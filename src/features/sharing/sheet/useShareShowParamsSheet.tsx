import { lazyScreenWith } from '@/ui/lazyScreen';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import type { ShareParamsProps } from './ShareParamsSheet';

const ShareParamsSheet = lazyScreenWith('sharing')(() => import('./ShareParamsSheet'));

/**
 * Opens the sheet that asks which settings of a bot to share, and how. It closes before the picture or the link comes.
 */
export function useShareShowParamsSheet(): (props: ShareParamsProps & { onDismiss?: () => void }) => void {
  const sheet = useAppSheet();
  const thenClosed = (go: (() => void) | undefined) =>
    go &&
    (() => {
      sheet.dismissAll();
      go();
    });
  return ({ onDismiss, onShareImage, onShareLink, ...props }) =>
    sheet.present(
      StackBottomSheetType.custom,
      <ShareParamsSheet {...props} onShareImage={thenClosed(onShareImage)} onShareLink={thenClosed(onShareLink)} />,
      ['80%'],
      {},
      onDismiss,
    );
}
