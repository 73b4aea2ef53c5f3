/*
 * Moves a share id from the trade page's route parameters into a bottom sheet.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { useRouteParams } from '@/core/navigation/hooks';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { BotPageShareView } from '../lazyScreens';

/** Shows the bot that a link has named, once. */
export function useSharedBot(): void {
  const navigation = useNavigation();
  const sheet = useAppSheet();
  const { share_id: shareId } = useRouteParams<'TRADE'>();
  useEffect(() => {
    if (!shareId) return;
    // Cleared before the sheet opens, so a later mount doesn't show it again. The effect runs once
    // more, and the check above ends it.
    navigation.setParams({ share_id: undefined } as never);
    sheet.present(StackBottomSheetType.custom, <BotPageShareView shareId={shareId} />, ['60%']);
  }, [shareId, navigation, sheet]);
}
