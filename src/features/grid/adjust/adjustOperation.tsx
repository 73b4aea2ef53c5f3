import type { Desk, Operation } from '@/features/bots';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { toast } from '@/ui/overlays/toast';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { isFromTrialFund } from '../pairGrid';

type Adjustable = typeof ExchangeOrderType.gridV3 | typeof ExchangeOrderType.gridV4;

/** A running grid, with the services, sheets and texts that its forms work with. */
export interface AdjustedGrid {
  bot: BotOrder<Adjustable>;
  desk: Desk;
}

const GridAPTrading = lazyScreenWith(
  'gridAdjust',
  'botLife',
  'gridRules',
  'orderForms',
)(() => import('./GridAPTrading'));

/** Lets the owner of a grid change its range and its number of prices. */
export const adjustOperation = (bot: AdjustedGrid['bot'], desk: Desk): Operation => ({
  type: 'adjustParam',
  name: 'grid_adjust_params_action',
  icon: 'sliders',
  run() {
    if (isFromTrialFund(bot)) toast(desk.$st('trial_fund_nonsupport_modify_paramter'));
    else if (bot.innerStatus === OrderInnerStatus.running) {
      desk.sheet.present(StackBottomSheetType.custom, <GridAPTrading bot={bot} desk={desk} />);
    } else toast(desk.$st('grid_adjust_params_forbidden'));
  },
});
