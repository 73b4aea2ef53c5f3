import { useStr } from '@/core/i18n/useTranslators';
import { GeneralSheetView } from '@/ui/sheets/GeneralSheetView';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';

/** The content of a sheet for an indicator without numbers that could be changed. */
export function NotSupportedIndicatorEditView({ title, content }: { title: string; content: string }) {
  const $st = useStr();
  const { dismissAll } = useAppSheet();
  return <GeneralSheetView title={title} desc={content} confirmText={$st('trade_got_it')} onConfirm={dismissAll} />;
}
