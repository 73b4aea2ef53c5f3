import { View } from 'react-native';
import type { SRCoinEntry } from '@/lib/bot-trading/rebalance/portfolio';
import { CoinProportionList } from './CoinProportionList';

/** The coins of a portfolio that is about to be sent. */
export const PortfolioCoins = ({ coins }: { coins: readonly SRCoinEntry[] }) => (
  <View>
    <CoinProportionList
      portfolio={coins.flatMap(({ symbol, percent }) => (symbol ? { base: symbol.base, percent } : []))}
    />
  </View>
);
