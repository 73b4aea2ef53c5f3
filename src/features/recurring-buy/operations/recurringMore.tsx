import type { ComponentType } from 'react';
import {
  aboutOperation,
  type Desk,
  isWaiting,
  noteOperation,
  type Operation,
  originOperation,
  stopOperation,
  usualOperations,
} from '@/features/bots';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { coinOf, type RecurringBuy, type SheetProps } from '../recurringBot';
import { AmountSheet } from './AmountSheet';
import { BuyOnceSheet } from './BuyOnceSheet';
import { PeriodSheet } from './PeriodSheet';
import { PriceLimitSheet } from './PriceLimitSheet';
import { pauseOperation } from './pauseRecurringBuy';
import { stopRecurringBuy } from './stopRecurringBuy';

interface Change extends Pick<Operation, 'name' | 'icon'> {
  Sheet: ComponentType<SheetProps>;
}

/** Changes that the user can make to the buys of a running bot. */
const CHANGES = {
  addPosition: { name: 'copy_trade_action_add_invest', icon: 'plus', Sheet: BuyOnceSheet },
  modifyAipInvest: { name: 'order_detail_change_regular_investment_amount', icon: 'dollar', Sheet: AmountSheet },
  modifyAipPeriod: { name: 'order_detail_update_regular_investment', icon: 'calendar', Sheet: PeriodSheet },
  adjustParam: { name: 'adjust_params_price_limit', icon: 'sliders', Sheet: PriceLimitSheet },
} as const satisfies Record<string, Change>;

export type ChangeName = keyof typeof CHANGES;
const CHANGE_NAMES = Object.keys(CHANGES) as ChangeName[];

export function openChange(name: ChangeName, bot: RecurringBuy, desk: Desk): void {
  const coin = coinOf(bot);
  const { Sheet } = CHANGES[name];
  if (!coin) return;
  desk.sheet.present(StackBottomSheetType.custom, <Sheet bot={bot} coin={coin} desk={desk} />, ['80%'], {
    enableContentPanningGesture: false,
  });
}

/** Operations that the user can do with a recurring buy. A bot that waits for its start can't be paused. */
export function recurringMore(bot: RecurringBuy, desk: Desk): readonly Operation[] {
  const stop = () => stopRecurringBuy(bot, desk);
  if (bot.state !== ExchangeOrderStatus.submitted) return usualOperations(bot, desk, stop);
  return [
    ...CHANGE_NAMES.map((type): Operation => {
      const { name, icon } = CHANGES[type];
      return { type, name, icon, run: () => openChange(type, bot, desk) };
    }),
    ...noteOperation(bot, desk),
    ...originOperation(bot, desk),
    aboutOperation(bot, desk),
    ...(isWaiting(bot) ? [] : [pauseOperation(bot, desk)]),
    stopOperation(desk, stop),
  ];
}
