/*
 * Starts the sharing of a dual order. Experts get a sheet with two rows, one for pictures and one
 * for a post with the order attached, while other users go straight to the pictures.
 */
import { StyleSheet } from 'react-native';
import { useIsExpert } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { getContentPostStructuredOrderParams } from '@/lib/earn/structuredPost';
import type { WireDualOrder } from '@/lib/earn/wireDual';
import { WayRow } from '@/ui/rows/WayRow';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { dualShareIds } from '../testIds';

const styles = StyleSheet.create({ sheet: { paddingHorizontal: 24, paddingBottom: 24 } });

/**
 * Used by the sheet's picture row and by the direct way for users who aren't experts, so both open
 * the same page with the same params.
 */
const openPictures = (order: WireDualOrder): void => navigate('DualShare', { order });

function DualOrderShareSheet({ order }: { order: WireDualOrder }) {
  const $st = useStr();
  const sheet = useAppSheet();
  // Wraps what a row opens in a press handler, so nothing happens until the press. The sheets are
  // dismissed before the navigation, otherwise one could stay on top of the new page.
  const leaveFor = (open: () => void) => () => {
    sheet.dismissAll();
    open();
  };
  return (
    <SheetScrollView fits contentContainerStyle={styles.sheet}>
      <SheetTitle title={$st('dual_share')} />
      <WayRow
        testID={dualShareIds.picture}
        icon="picture"
        title={$st('share_by_picture')}
        text={$st('dual_share_picture_text')}
        onPress={leaveFor(() => openPictures(order))}
      />
      <WayRow
        testID={dualShareIds.post}
        icon="edit"
        title={$st('share_by_publish')}
        text={$st('dual_share_post_text')}
        onPress={leaveFor(() =>
          navigate(MainRouterName.ContentPostPage, { attached: getContentPostStructuredOrderParams(order) }),
        )}
      />
    </SheetScrollView>
  );
}

/** Lets the user share an investment as a picture. Experts can also write a post about it. */
export function useDualShare(): (order: WireDualOrder) => void {
  const sheet = useAppSheet();
  const isExpert = useIsExpert();
  // The order is passed with the call and not to the hook, so one use of the hook can serve a
  // whole list of orders. Whether the user is an expert is taken from the latest render.
  return (order) => {
    if (isExpert) sheet.present(StackBottomSheetType.custom, <DualOrderShareSheet order={order} />, ['45%']);
    else openPictures(order);
  };
}
