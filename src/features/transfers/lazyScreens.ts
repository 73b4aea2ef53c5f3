import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyWithdrawScreen = lazyScreenWith(
  'withdraw',
  'transfers',
  'addressBook',
  'identity',
  'trading',
  'walletErrors',
  'verification',
);

export const screens = {
  [MainRouterName.withdraw]: lazyWithdrawScreen(() => import('./withdraw/WithdrawPage')),
  WithdrawResult: lazyWithdrawScreen(() => import('./withdraw/WithdrawResultPage')),
  [MainRouterName.Deposit]: lazyScreenWith('deposit', 'transfers', 'identity')(() => import('./deposit/DepositPage')),
  [MainRouterName.dwHistory]: lazyScreenWith('coinHistory', 'walletErrors')(() => import('./history/HistoryPage')),
  [MainRouterName.dwCoinSelect]: lazyScreenWith('transfers')(() => import('./DWCoinSelectPage')),
  TransferPage: lazyScreenWith('transfers', 'transferErrors')(() => import('./TransferPage')),
};
