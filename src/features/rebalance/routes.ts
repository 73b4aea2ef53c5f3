import type { SRCoinEntry, SRSymbol } from '@/lib/bot-trading/rebalance/portfolio';
import type { WireRebalanceIndex } from '@/lib/trade/wireAdvice';
import type { ChangeCoins } from './coins/portfolioChanges';
import type { Rebalance } from './rebalanceBot';

type Symbols = readonly SRSymbol[];

// Pages that choose something hand it back by a function among their parameters.
declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** Page that chooses one coin. `except` holds the coins that it doesn't offer. */
    SRDoubleChooseCoin: { except: Symbols; onChoose: (symbol: SRSymbol) => void };
    SRMultiChooseCoin: { defaultSymbols: Symbols; onChoose: (symbols: Symbols) => void };
    /**
     * Page that adds coins of a published portfolio. `onConfigure` hears of every change of the choice, `submitCoins`
     * of the final one.
     */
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
