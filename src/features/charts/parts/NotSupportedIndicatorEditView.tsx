import { useStr } from '@/core/i18n/useTranslators';
import { GeneralSheetView } from '@/ui/sheets/GeneralSheetView';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';

/** Content of a sheet for an indicator that has no numbers to change. */
export function NotSupportedIndicatorEditView({ title, content }: { title: string; content: string }) {
  const $st = useStr();
  const { dismissAll } = useAppSheet();
  return <GeneralSheetView title={title} desc={content} confirmText={$st('trade_got_it')} onConfirm={dismissAll} />;
}
