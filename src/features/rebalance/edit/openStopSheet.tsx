import type { Desk } from '@/features/bots';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import type { Rebalance } from '../rebalanceBot';
import { ModifySRParamPriceView, type StopType } from './ModifySRParamPriceView';

/** Lets the owner of a running portfolio change the profit or the loss at which it ends by itself. */
export const openStopSheet = (bot: Rebalance, type: StopType, desk: Desk): void =>
  desk.sheet.present(
    StackBottomSheetType.custom,
    <ModifySRParamPriceView bot={bot} type={type} desk={desk} />,
    ['80%'],
    { enableContentPanningGesture: false },
  );
