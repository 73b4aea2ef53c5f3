/*
 * Shows the current way to pay as a single field and opens the sheet with all ways when pressed.
 * What it shows comes in as props from the parent's usePaymentMethod, while the sheet calls that
 * hook itself, so only the fee is handed on to it. The second line depends on the channel: the
 * balance, the name of the card, or the fee.
 */
import { Keyboard, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { PaymentMethodChannel } from '@/lib/trade/wireOneStep';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { CardSelectSheet } from './CardSelectSheet';
import { PAYMENT_ICONS, PAYMENT_NAMES, type usePaymentMethod } from './payments';
import { buyIds } from './testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    field: {
      minHeight: 60,
      paddingHorizontal: 16,
      paddingVertical: 10,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 16,
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    label: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accentSub },
    way: { flexShrink: 1, alignItems: 'flex-end' },
    name: { fontSize: 15, lineHeight: 21, fontWeight: '700', textAlign: 'right', color: theme.accent },
    detail: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
  });

/**
 * The types are taken from the hook's result, so a change there shows up here as a type error
 * instead of drifting apart.
 */
interface Props extends Pick<ReturnType<typeof usePaymentMethod>, 'channel' | 'isPending' | 'available' | 'card'> {
  /** Fee of a purchase, such as "0.5%". */
  fee: string;
}

/** Shows how a purchase is paid. A press opens the list of all ways. */
export function PaymentMethodSelector({ channel, isPending, available, card, fee }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { open } = useSheetWithUI();
  // The keyboard may still be open from the amount field, so it's put away before the sheet comes
  // up.
  const choose = () => {
    Keyboard.dismiss();
    open({
      title: $st('buy_crypto_payment_method_sheet_title'),
      // The fee is the one at the time of the press: a sheet that is already open keeps it even if
      // the prop changes.
      getContent: ({ onClose }) => <CardSelectSheet fee={fee} onClose={onClose} />,
    });
  };
  // Gives a falsy value when there is nothing to tell, which leaves out the second line: no
  // channel, a balance that isn't known yet, or a card that has no name here.
  const detail = () => {
    if (channel === PaymentMethodChannel.BALANCE) {
      return available !== undefined && $st('buy_crypto_available', { amount: amountText(available, 'USD') });
    }
    if (channel === PaymentMethodChannel.BALANCE_CARD_CHECKOUT) return card?.name;
    return channel && $st('buy_crypto_fee', { fee });
  };
  const detailText = detail();
  // Without a channel, dashes stand in while the channel is still pending. The invitation to
  // choose appears only once it's certain that none is set.
  const name = () => {
    if (channel) return $st(PAYMENT_NAMES[channel]);
    return isPending ? '--' : $st('buy_crypto_payment_method_default');
  };
  return (
    <TouchableOpacity testID={buyIds.payment} style={styles.field} onPress={choose}>
      <Text style={styles.label}>{$st('buy_crypto_payment_method_label')}</Text>
      {channel && <Icon name={PAYMENT_ICONS[channel]} size={20} color={theme.primary} />}
      <View style={styles.way}>
        <Text style={styles.name}>{name()}</Text>
        {detailText && <Text style={styles.detail}>{detailText}</Text>}
      </View>
      <Icon name="chevronDown" size={16} color={theme.accentSub} />
    </TouchableOpacity>
  );
}
