import type { BotCreateFormProps } from '@/features/bots';
import type { followedSmartTrade } from './followed';

/** Properties of both forms for a smart trade: at fixed prices, and at the market price. */
export interface SmartTradeEntryProps extends Omit<BotCreateFormProps, 'followOrder'> {
  /** Fields that the form begins with. */
  first?: ReturnType<typeof followedSmartTrade>;
  /** Changes to the form with fixed prices. Offered if buying at once would move the price too far. */
  onSelectLimit: () => void;
}
