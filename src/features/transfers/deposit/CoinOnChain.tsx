/*
 * Puts together what a user sees for one coin and chain: a note if the address has changed, the
 * address, the balance and the tips. If deposits are off, a maintenance notice takes the place of
 * all of it.
 */
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { usePageFocused } from '@/core/PageFocusManager';
import { useWalletSwitch } from '@/core/wallet/walletSwitch';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { Notes } from '@/ui/text/Notes';
import { AvailableBalanceView } from '../parts/AvailableBalanceView';
import { MaintenanceNotice } from '../parts/MaintenanceNotice';
import { useWalletSwitchSheet } from '../parts/useWalletSwitchSheet';
import { DepositAddress } from './DepositAddress';
import { DepositTips } from './DepositTips';

/** Everything about deposits of a coin on one chain. */
export function CoinOnChain({ coin }: { coin: DWCoinInfo }) {
  const $st = useStr();
  const balance = useCoinBalance(coin.coinName, usePageFocused());
  const hasNewAddress = useWalletSwitch(coin, useWalletSwitchSheet());
  // This return has to stay below the hooks, which must run in the same order on each render. A
  // missing flag counts as off, too.
  if (!coin.deposit_enabled) return <MaintenanceNotice coin={coin} type="deposit" />;
  return (
    <>
      {hasNewAddress && <Notes isWarning lines={[$st('wallet_switch_address_changed')]} />}
      <DepositAddress coin={coin} />
      <AvailableBalanceView coin={coin} balance={balance} dwType="deposit" />
      <DepositTips coin={coin} />
    </>
  );
}
