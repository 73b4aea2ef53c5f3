import type { ComponentType, ReactNode } from 'react';
import { USDHistoryList } from '@/features/usd-history';
import type { DWRecord } from '@/lib/trade/walletRecords';
import type { MessageKey } from '@/locales/en';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { MissingCoins, MissingDollars } from './MissingDeposit';

export interface RecordsProps {
  type: DWRecord['type'];
  /** Of dollars that came in: the place of the channel whose records show first. */
  defaultChannel?: number;
  /** Above the records. */
  Header?: () => ReactNode;
}

interface RecordKind {
  /** As in "depositCryptoRecord" and "withdrawCryptoRecord". */
  name: 'USD' | 'Crypto';
  title: MessageKey;
  Records: ComponentType<RecordsProps>;
  /** Above deposits: what to do about one that isn't there. */
  Missing: () => ReactNode;
}

const lazyList = lazyScreenWith('transfers', 'coinHistory', 'walletErrors', 'addressBook', 'identity', 'trading');

/** The lists of the history, in their order: each shows what came in, or what went out. */
export const RECORD_KINDS: readonly RecordKind[] = [
  { name: 'USD', title: 'deposit_route_usd', Records: USDHistoryList, Missing: MissingDollars },
  {
    name: 'Crypto',
    title: 'deposit_route_crypto',
    Records: lazyList(() => import('./CoinRecords')),
    Missing: MissingCoins,
  },
];

/** What the exchange gave to people: the configuration names the lists. */
export const RewardRecords = lazyList(() => import('./RewardRecords'));
