/*
 * Draws one saved address as a pressable card. Its layout depends on showsCoin: a list with
 * several coins needs the coin as heading, while a list for a single coin can use that line for
 * the name. Network, whitelist mark and memo appear only if the address has them. The card keeps
 * no state and passes the whole address to onPress.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { getMemoOrTag } from '@/core/wallet/chains';
import type { SavedAddress } from '@/lib/balances/AssetAPILib';
import { parseProtocolToDisplay } from '@/lib/trade/chainNames';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { TagView } from '@/ui/text/TagView';
import { Text } from '@/ui/text/Text';
import { handleMaxAddressLengthDisplay } from '../AddressBookUtils';
import { addressIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, gap: 6, borderRadius: 16, backgroundColor: theme.c_FFFFFF_121317 },
    dim: { opacity: 0.5 },
    head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    name: { flex: 1, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    tag: { fontSize: 14, lineHeight: 20, color: theme.accent },
    detail: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/**
 * The caller decides about layout and dimming; the card doesn't work out by itself whether the
 * address can be used.
 */
interface Props {
  item: SavedAddress;
  /** Shows the coin too, for lists with addresses of several coins. */
  showsCoin?: boolean;
  /** Coins can't be sent to this address at present. */
  isClosed?: boolean;
  /**
   * Receives the item, so a list can give the same function to all its cards. It is also called
   * for a closed address: isClosed only dims the card, and refusing the press is up to the caller.
   */
  onPress: (item: SavedAddress) => void;
}

/** Card of a saved address: the user's name for it, its network, and the address itself. */
export function SavedAddressCard({ item, showsCoin = false, isClosed = false, onPress }: Props) {
  // The name falls back to an empty string because it goes into the test id as well: "Ann" gives
  // "address-Ann".
  const { coin, chain, address, memo, tag = '', whitelist } = item;
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // With showsCoin, a USDT address named "Ann" has the heading "USDT" and "Ann" on a line below;
  // without it, "Ann" is the heading and there is no second line. Chain and memo are tested with a
  // conditional that ends in null, because an empty string left over from && would be rendered
  // outside a Text, which React Native doesn't allow.
  return (
    <TouchableOpacity
      testID={addressIds.saved(tag)}
      style={[styles.card, isClosed && styles.dim]}
      onPress={() => onPress(item)}
    >
      <View style={styles.head}>
        {showsCoin && <IconCoinMarket target={coin} size={24} />}
        <Text style={styles.name} numberOfLines={1}>
          {showsCoin ? coin : tag}
        </Text>
        {chain ? <TagView tag={{ title: parseProtocolToDisplay(coin, chain) }} /> : null}
        {whitelist && <TagView tag={{ title: $st('white_list') }} titleColor={theme.c_FF7028_1} />}
      </View>
      {showsCoin && (
        <Text style={styles.tag} numberOfLines={1}>
          {tag}
        </Text>
      )}
      <Text style={styles.detail} numberOfLines={1}>
        {handleMaxAddressLengthDisplay(address)}
      </Text>
      {memo ? (
        <Text style={styles.detail} numberOfLines={1}>
          {`${getMemoOrTag(coin)}: ${memo}`}
        </Text>
      ) : null}
    </TouchableOpacity>
  );
}
