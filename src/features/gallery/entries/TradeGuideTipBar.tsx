/*
 * Shows the hint bar with a short title and with one of two sentences, to compare how it holds
 * little and much text. Neither has state or callbacks.
 */
import { TradeGuideTipBar } from '@/ui/tabs/TradeGuideTipBar';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'TradeGuideTipBar',
  from: '@/ui/tabs/TradeGuideTipBar',
  use: 'A hint at the top of a trade form.',
  states: [
    { title: 'normal', render: () => <TradeGuideTipBar title="Buy low and sell high, around the clock" /> },
    {
      title: 'long text',
      render: () => (
        <TradeGuideTipBar title="The bot places orders between two prices. When the market leaves them it waits until it comes back." />
      ),
    },
  ],
};
