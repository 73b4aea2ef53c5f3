import { View } from 'react-native';
import type { SRCoinEntry } from '@/lib/bot-trading/rebalance/portfolio';
import { CoinProportionList } from './CoinProportionList';

/** Coins and shares of a portfolio that the user is about to confirm. */
export const PortfolioCoins = ({ coins }: { coins: readonly SRCoinEntry[] }) => (
  <View>
    <CoinProportionList
      portfolio={coins.flatMap(({ symbol, percent }) => (symbol ? { base: symbol.base, percent } : []))}
    />
  </View>
);
