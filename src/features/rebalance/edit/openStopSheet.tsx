import type { Desk } from '@/features/bots';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import type { Rebalance } from '../rebalanceBot';
import { ModifySRParamPriceView, type StopType } from './ModifySRParamPriceView';

/** Lets the user change the take-profit or stop-loss of a running portfolio. */
export const openStopSheet = (bot: Rebalance, type: StopType, desk: Desk): void =>
  desk.sheet.present(
    StackBottomSheetType.custom,
    <ModifySRParamPriceView bot={bot} type={type} desk={desk} />,
    ['80%'],
    { enableContentPanningGesture: false },
  );
