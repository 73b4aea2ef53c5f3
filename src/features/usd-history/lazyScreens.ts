import { lazyScreenWith } from '@/ui/lazyScreen';

/** The list of dollars in the history of deposits and withdrawals. */
export const USDHistoryList = lazyScreenWith(
  'funds',
  'usdHistory',
  'paymentFailures',
  'uploads',
  'tools',
)(() => import('./USDHistoryList'));
