import type { ComponentType } from 'react';
import { USDHistoryList } from '@/features/usd-history';
import type { DWRecord } from '@/lib/trade/walletRecords';
import type { MessageKey } from '@/locales/en';
import { lazyScreenWith } from '@/ui/lazyScreen';

export interface RecordsProps {
  type: DWRecord['type'];
  /** Of dollars that came in: the place of the channel whose records show first. */
  defaultChannel?: number;
}

interface RecordKind {
  /** As in "depositCryptoRecord" and "withdrawCryptoRecord". */
  name: 'USD' | 'Crypto';
  title: MessageKey;
  Records: ComponentType<RecordsProps>;
}

const lazyList = lazyScreenWith('transfers', 'coinHistory', 'walletErrors', 'addressBook', 'identity', 'trading');

/** The lists of the history, in their order: each shows what came in, or what went out. */
export const RECORD_KINDS: readonly RecordKind[] = [
  { name: 'USD', title: 'deposit_route_usd', Records: USDHistoryList },
  { name: 'Crypto', title: 'deposit_route_crypto', Records: lazyList(() => import('./CoinRecords')) },
];

/** What the exchange gave to people: the configuration names the lists. */
export const RewardRecords = lazyList(() => import('./RewardRecords'));
