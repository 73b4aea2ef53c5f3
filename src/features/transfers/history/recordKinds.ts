import type { ComponentType, ReactNode } from 'react';
import { USDHistoryList } from '@/features/usd-history';
import type { DWRecord } from '@/lib/trade/walletRecords';
import type { MessageKey } from '@/locales/en';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { MissingCoins, MissingDollars } from './MissingDeposit';

export interface RecordsProps {
  type: DWRecord['type'];
  /** Position of the channel whose records show first. Only for deposits of dollars. */
  defaultChannel?: number;
  /** Shown above the records. */
  Header?: () => ReactNode;
}

interface RecordKind {
  /** Part of the lists' names, as in "depositCryptoRecord" and "withdrawCryptoRecord". */
  name: 'USD' | 'Crypto';
  title: MessageKey;
  Records: ComponentType<RecordsProps>;
  /** Shown above deposits: tells what the user can do about a missing one. */
  Missing: () => ReactNode;
}

const lazyList = lazyScreenWith('transfers', 'coinHistory', 'walletErrors', 'addressBook', 'identity', 'trading');

/** Lists of the history, in their order. Each shows deposits or withdrawals. */
export const RECORD_KINDS: readonly RecordKind[] = [
  { name: 'USD', title: 'deposit_route_usd', Records: USDHistoryList, Missing: MissingDollars },
  {
    name: 'Crypto',
    title: 'deposit_route_crypto',
    Records: lazyList(() => import('./CoinRecords')),
    Missing: MissingCoins,
  },
];

/** List of rewards that the exchange has given to the user. The configuration names the kinds of rewards. */
export const RewardRecords = lazyList(() => import('./RewardRecords'));
