/*
 * Lists the addresses saved for one coin, lets the user pick one, and leads to the form for a new
 * one. The list is loaded per user and coin, then sorted by the state of the coin's chains and by
 * the account's whitelist setting. Addresses that can't be used now stay in the list, marked as
 * closed. What a choice leads to is up to the caller.
 */
import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useDWCoins } from '@/core/wallet/dwCoins';
import { AssetAPILib, type SavedAddress } from '@/lib/balances/AssetAPILib';
import { useAnswer } from '@/lib/common/streamHooks';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { PButton } from '@/ui/buttons/PButton';
import { Loaded } from '@/ui/loading/Loaded';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { addressIds } from '../testIds';
import { usableFirst } from '../usableAddresses';
import { useAuthenticatorGate } from '../useAuthenticatorGate';
import { SavedAddressCard } from './SavedAddressCard';

const LIST_HEIGHT = 240;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 20, paddingBottom: AppConstants.bottomOffset },
    notice: { marginBottom: 12, fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.c_FF7028_1 },
    list: { gap: 10 },
    button: { marginTop: 20 },
  });

interface Props {
  /**
   * The name selects the addresses. The protocol only goes to the form for a new address, so the
   * list also holds addresses on other chains.
   */
  coin: Pick<DWCoinInfo, 'coinName' | 'protocol'>;
  onPress: (address: SavedAddress) => void;
}

/** Sheet with the user's saved addresses for a coin that they want to withdraw. */
export function AddressChooserSheet({ coin: { coinName, protocol }, onPress }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  const { userId, whitelistStatus } = useAccountInfo();
  const { data: coins } = useDWCoins();
  // The key includes the user, because the same coin has different addresses in another account.
  const addresses = useAnswer(`addresses ${userId} ${coinName}`, () => AssetAPILib.getAddressBookWithCoin(coinName));
  const whenProtected = useAuthenticatorGate();
  // Any status other than on, even one that isn't known yet, counts as no limit.
  const isLimited = whitelistStatus === 'on';
  // Closing the sheet and opening the form both happen inside the gate's callback, so the sheet
  // stays open until the gate runs it. The sheet goes first, so that it doesn't remain above the
  // form.
  const add = () =>
    whenProtected('add_address_factor_desc', () => {
      sheet.dismissAll();
      navigate(MainRouterName.AddressAdd, { coin: coinName, chain: protocol });
    });
  return (
    <View style={styles.body}>
      <SheetTitle title={$st('coin_chain_title', { coin: coinName })} />
      {isLimited && <Text style={styles.notice}>{$st('only_use_whitelist_address_tips')}</Text>}
      <Loaded
        of={addresses}
        height={LIST_HEIGHT}
        empty={isLimited ? $st('no_whitelist_address_can_withdraw') : $st('on_address_tips', { coin: coinName })}
      >
        {(list) => (
          <SheetScrollView fits contentContainerStyle={styles.list}>
            {usableFirst(list, coins, whitelistStatus).map(({ item, isUsable }) => (
              <SavedAddressCard key={item.address_id} item={item} isClosed={!isUsable} onPress={onPress} />
            ))}
          </SheetScrollView>
        )}
      </Loaded>
      <PButton
        type="default"
        block
        text={$st('add_new_address')}
        testID={addressIds.add}
        style={styles.button}
        onPress={add}
      />
    </View>
  );
}
