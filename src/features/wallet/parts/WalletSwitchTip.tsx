import { useStr } from '@/core/i18n/useTranslators';
import { WalletTipBanner } from './WalletTipBanner';

/** Keeps people from sending coins to where they are no longer taken. */
export function WalletSwitchTip() {
  const $st = useStr();
  return <WalletTipBanner type="error" tipText={$st('wallet_switch_tip_text')} />;
}
