import { useStr } from '@/core/i18n/useTranslators';
import { WalletTipBanner } from './WalletTipBanner';

/** Keeps the user from sending coins to an address that no longer takes them. */
export function WalletSwitchTip() {
  const $st = useStr();
  return <WalletTipBanner type="error" tipText={$st('wallet_switch_tip_text')} />;
}
