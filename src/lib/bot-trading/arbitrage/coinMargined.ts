import { SafeDecimal } from '../../common/SafeDecimal';

/** Names of a coin on the spot market and on the market of perpetual contracts. */
export interface ArbitrageCoin {
  spotCoin: string;
  swapCoin: string;
  displayName: string;
}

const coinOf = (name: string, swapCoin: string): ArbitrageCoin => ({ spotCoin: name, swapCoin, displayName: name });

/** Coins with a contract that is settled in the coin itself. */
export const CM_FSASupportCoins = [
  coinOf('BTC', 'BTC.CMSWAP'),
  coinOf('ETH', 'ETH.CMSWAP'),
  coinOf('BNB', 'BNB.CMSWAP'),
] as const;

/** Coins that the investment may be paid in. */
export const CM_FSASupportQuotes = [coinOf('USDT', 'USD'), coinOf('BUSD', 'USD'), coinOf('USDC', 'USD')] as const;

/** Value of one contract in US dollars. Bots hold whole contracts. */
export const CM_Per_Contract_Price = (coin: string): SafeDecimal => new SafeDecimal(coin === 'BTC' ? 100 : 10);

export const CM_FSAMinInvest = ({ spotCoin }: ArbitrageCoin): number => (spotCoin === 'BTC' ? 200 : 100);
