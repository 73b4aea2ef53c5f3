import type { Desk } from '@/features/bots';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import type { Rebalance } from '../rebalanceBot';
import { SRRulesModifySheet } from './SRRulesModifySheet';

/** Lets the user choose another rule for a running portfolio with one press. */
export const openRulesSheet = (bot: Rebalance, desk: Desk): void =>
  desk.sheet.present(StackBottomSheetType.custom, <SRRulesModifySheet bot={bot} desk={desk} />, ['80%']);
