import type { BotCreateFormProps } from '@/features/bots';
import type { followedSmartTrade } from './followed';

/** What both entries of a smart trade are given. */
export interface SmartTradeEntryProps extends Omit<BotCreateFormProps, 'followOrder'> {
  /** What the entry begins with. */
  first?: ReturnType<typeof followedSmartTrade>;
  /** For people who would move the price too far by buying at once. */
  onSelectLimit: () => void;
}
