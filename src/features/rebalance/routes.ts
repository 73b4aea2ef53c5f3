import type { SRCoinEntry, SRSymbol } from '@/lib/bot-trading/rebalance/portfolio';
import type { WireRebalanceIndex } from '@/lib/trade/wireAdvice';
import type { ChangeCoins } from './coins/portfolioChanges';
import type { Rebalance } from './rebalanceBot';

type Symbols = readonly SRSymbol[];

// Each page hands back what was chosen there with a function that it was opened with.
declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** `except`: coins that aren't offered. */
    SRDoubleChooseCoin: { except: Symbols; onChoose: (symbol: SRSymbol) => void };
    SRMultiChooseCoin: { defaultSymbols: Symbols; onChoose: (symbols: Symbols) => void };
    /** `onConfigure` hears of every change of the choice, `submitCoins` when people are done. */
    SRMutilChoosePickCoinsPage: {
      items: WireRebalanceIndex;
      defaultSymbols: Symbols;
      onConfigure: (symbols: Symbols) => void;
      submitCoins: (symbols: Symbols) => void;
    };
    SRMultiChooseCoinIndexPage: { indexChosen: (index: WireRebalanceIndex) => void };
    SRMultiChooseCoinImmutablePage: { item: WireRebalanceIndex; indexChosen?: (index: WireRebalanceIndex) => void };
    SRChangeCoinsPage: { order: Rebalance };
    SRCoinAndPortfolioEditPage: { order: Rebalance };
    SRTriggerPriceSetting: { coins: readonly SRCoinEntry[]; onCoinsChanged: ChangeCoins };
  }
}
