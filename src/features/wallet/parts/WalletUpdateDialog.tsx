import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';

/** Whether the user has asked not to be told of the update again. */
const walletUpdateSilenced = storedChoice<boolean>({
  key: LocalStorageKey.KEY_WALLET_UPDATE_NOT_REMIND,
  read: (stored) => stored === '1',
  write: (isSilenced) => (isSilenced ? '1' : '0'),
});

interface Props {
  onClose: () => void;
  /** Opens the list of trading pairs. */
  onLinkPress: () => void;
}

/** The body of a sheet that announces an update of the wallet. */
export function WalletUpdateDialog({ onClose, onLinkPress }: Props) {
  const $st = useStr();
  return (
    <SheetContentWrap
      showCheckbox
      title={$st('wallet_update_title')}
      content={$st('wallet_update_content')}
      urlLinkTitle={$st('check_trading_pair_list')}
      onLinkPress={onLinkPress}
      checkContent={$st('wallet_update_not_remind')}
      onCheckedChanged={walletUpdateSilenced.choose}
      confirmButton={$st('trade_got_it')}
      onConfirm={onClose}
    />
  );
}
