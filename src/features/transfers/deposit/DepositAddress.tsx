/*
 * Gets the deposit address for a coin and decides what stands in its place: loading, a refusal, a
 * warning or the card with the address. The warning gives way to the card once the user confirms
 * it. From the card, the address and memo can be copied, or shown as a QR code in a sheet.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useApiKey } from '@/core/account/useAccount';
import { useHasBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { getCurrencyDisplayName, getMemoOrTag } from '@/core/wallet/chains';
import { NO_TRADING_KEY, useCoinAddress } from '@/core/wallet/coinAddress';
import type { CoinAddressInfo, DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { copyText } from '@/platform/clipboard';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { Loaded } from '@/ui/loading/Loaded';
import { toast } from '@/ui/overlays/toast';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { depositIds } from '../testIds';
import { AddressText } from './AddressText';
import { attentionFor } from './attention';
import { DepositAttention } from './DepositAttention';
import { DepositQrCode } from './DepositQrCode';

/**
 * Handed to Loaded as the height of its place.
 */
const HEIGHT = 180;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { gap: 18, padding: 16, borderRadius: 16, backgroundColor: theme.c_F8F9FB_1B1C1F },
  });

/** Copies an address. Users who have no coins here yet also read what to do with it. */
function useCopyAddress(coin: DWCoinInfo): (address: string) => Promise<void> {
  const $st = useStr();
  const hasBalance = useHasBalance(useApiKey(), true);
  return async (address) => {
    const { coinName, protocol } = coin;
    // Reported before copying and without waiting, so the count includes attempts at which the
    // clipboard fails.
    void ReportManager.report(AppReportEventName.deposit_coin_submit, {
      type: 'copy_address',
      coin: coinName,
      chain: protocol,
    });
    // If copying fails, neither the toast nor the alert claims that it worked.
    if (!(await copyText(address))) return;
    // Compared with false on purpose: a balance that isn't known yet gets the short toast. The
    // longer alert is for users who surely have nothing here.
    if (hasBalance !== false) {
      toast($st('deposit_copy_success_tip', { type: $st('deposit_address_word') }));
      return;
    }
    SingleAlert({
      title: $st('copy_Tips'),
      content: $st('clipboard_address_success_tips', { address: getCurrencyDisplayName(coin, $st) }),
      enterText: $st('trade_got_it'),
    }).subscribe();
  };
}

interface Props {
  coin: DWCoinInfo;
  address: CoinAddressInfo;
}

/** Card with the address, and the memo that belongs to it. */
function AddressCard({ coin, address: { address, tag } }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { open } = useSheetWithUI();
  const copyAddress = useCopyAddress(coin);
  const name = getCurrencyDisplayName(coin, $st);
  const memo = getMemoOrTag(coin.coinName);
  const copyMemo = async () => {
    // The toast depends on the copy having worked. It names the memo by the word that belongs to
    // this coin, the same one as in the title and on the button.
    if (tag && (await copyText(tag))) toast($st('deposit_copy_success_tip', { type: memo }));
  };
  // The sheet gets the same address and tag as the card, so the code and the text can't differ.
  const showQrCode = () =>
    open({
      title: $st('deposit_qr_dialog_title', { coin: name }),
      getContent: () => <DepositQrCode coin={coin} address={address} tag={tag} />,
      // The sheet hands over its own way to close, which is called at once: nothing has to be
      // confirmed or saved first.
      onClose: ({ onClose }) => onClose(),
    });
  return (
    <View style={styles.card}>
      <AddressText
        title={$st('deposit_address_coin', { coin: name })}
        text={address}
        testID={depositIds.address}
        buttons={[
          { text: $st('show_qr_code'), testID: depositIds.showQrCode, onPress: showQrCode },
          { text: $st('copy_address'), testID: depositIds.copyAddress, onPress: () => void copyAddress(address) },
        ]}
      />
      {tag && (
        <>
          <HairLineDivider />
          <AddressText
            title={$st('deposit_address_memo', { tag: memo, coin: name })}
            text={tag}
            testID={depositIds.memo}
            buttons={[{ text: $st('deposit_copy_memo', { tag: memo }), onPress: () => void copyMemo() }]}
          />
        </>
      )}
    </View>
  );
}

/**
 * The user's address for a coin on one chain, as the exchange has just told it. Where coins are easily lost, a warning
 * comes first.
 */
export function DepositAddress({ coin }: { coin: DWCoinInfo }) {
  const $st = useStr();
  // Lives as long as this component. The deposit page gives its parent a key for each currency, so
  // another currency mounts it anew and the warning is due again.
  const [isRead, setRead] = useState(false);
  const address = useCoinAddress(coin);
  // One failure has an explanation of its own: the account has no trading key. For others refused
  // stays undefined, and Loaded deals with them.
  const refused = address.failure?.code === NO_TRADING_KEY ? $st('deposit_without_key') : undefined;
  return (
    <Loaded of={address} refused={refused} height={HEIGHT}>
      {(found) => {
        // The warning depends on the address that was found as well as on the coin, so it can't be
        // chosen before loading ends. Once read, the layer is undefined and the card shows.
        const layerType = isRead ? undefined : attentionFor(coin, found);
        return layerType ? (
          <DepositAttention layerType={layerType} coinName={coin.coinName} onNext={() => setRead(true)} />
        ) : (
          <AddressCard coin={coin} address={found} />
        );
      }}
    </Loaded>
  );
}
