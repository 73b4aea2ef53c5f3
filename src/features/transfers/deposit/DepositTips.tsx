import { useGlobalConfig } from '@/core/config/configFiles';
import { useStr } from '@/core/i18n/useTranslators';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { MessageKey } from '@/locales/en';
import { Notes } from '@/ui/text/Notes';
import { depositIds } from '../testIds';
import { depositMinutes } from './depositTime';

/** Texts for coins whose deposits the exchange doesn't see if a contract sends them. */
const UNSEEN: Readonly<Record<string, MessageKey>> = {
  DOT: 'deposit_bottom_content_not_supported_contract',
  TRX: 'deposit_bottom_content_not_supported_contract',
  USDT: 'deposit_bottom_content_not_supported_contract_USDT',
};

/** Tells how long a deposit takes, and which deposits don't arrive. */
export function DepositTips({ coin }: { coin: DWCoinInfo }) {
  const $st = useStr();
  const time = useGlobalConfig((config) => depositMinutes(coin, config.dw?.d?.crypto?.blockTimeRanges));
  const { coinName, fullName, tradeConfirmation } = coin;
  const name = fullName ? `${coinName} (${fullName})` : coinName;
  const arrival = time
    ? $st('deposit_tips_has_config', { coin: name, time })
    : $st('deposit_tips_no_config', { coin: name, confirmBlocks: tradeConfirmation });
  return <Notes testID={depositIds.tips} lines={[arrival, $st(UNSEEN[coinName] ?? 'balance_tip_bottom_content')]} />;
}
