/*
 * Lists the channels a purchase can be paid through and applies the user's pick. The balance row
 * is shown in any case, while the bank, card and wire rows depend on the channels that
 * usePaymentMethod gives. A press takes one of two paths: take stores the channel and closes the
 * sheet, whereas leave closes the sheet first and then starts another flow, such as a deposit or
 * the identity prompt. The card channel is stored only at the end of such a flow, together with
 * the card.
 */
import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { isWireForUser } from '@/core/wallet/dollarChannels';
import { useUserAchStripeLimitTipConfig } from '@/core/wallet/dollarLimits';
import { useDepositWithdrawSheet } from '@/features/usd-funding';
import { amountText } from '@/lib/common/figures';
import { PaymentMethodChannel } from '@/lib/trade/wireOneStep';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { TagView } from '@/ui/text/TagView';
import { Text } from '@/ui/text/Text';
import { useKycPromptSheet } from '../useKycPromptSheet';
import { hasDollars, PAYMENT_ICONS, PAYMENT_NAMES, usePaymentMethod } from './payments';
import { buyIds } from './testIds';
import { useChooseCard } from './useChooseCard';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    rows: { gap: 10 },
    title: { marginTop: 8, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    row: {
      minHeight: 60,
      paddingHorizontal: 14,
      paddingVertical: 10,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: theme.divider,
    },
    chosen: { borderColor: theme.primary },
    texts: { flex: 1 },
    head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
    name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    detail: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

const { BALANCE, BALANCE_ACH_STRIPE, BALANCE_CARD_CHECKOUT, WIRE_TRANSFER } = PaymentMethodChannel;

/**
 * A row without fee shows no tag, and one without detail shows no second line. The wire row passes
 * neither fee nor isChosen, so it's never drawn as chosen.
 */
interface RowProps {
  channel: PaymentMethodChannel;
  isChosen?: boolean;
  fee?: string;
  detail?: string;
  onPress: () => void;
}

/**
 * Icon, name and test id are all looked up by the channel, so a new channel needs an entry in
 * PAYMENT_ICONS and PAYMENT_NAMES before it can have a row here.
 */
function PaymentOptionRow({ channel, isChosen = false, fee, detail, onPress }: RowProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <TouchableOpacity
      testID={buyIds.way(channel)}
      accessibilityRole="radio"
      accessibilityState={{ checked: isChosen }}
      style={[styles.row, isChosen && styles.chosen]}
      onPress={onPress}
    >
      <Icon name={PAYMENT_ICONS[channel]} size={22} color={isChosen ? theme.primary : theme.accent} />
      <View style={styles.texts}>
        <View style={styles.head}>
          <Text style={styles.name}>{$st(PAYMENT_NAMES[channel])}</Text>
          {fee && <TagView tag={{ title: fee }} />}
        </View>
        {!!detail && <Text style={styles.detail}>{detail}</Text>}
      </View>
      <Icon name={isChosen ? 'check' : 'chevronRight'} size={18} color={isChosen ? theme.primary : theme.accentSub} />
    </TouchableOpacity>
  );
}

/** Sheet with the ways to pay. Those that can't pay for a purchase directly lead to a deposit of dollars. */
export function CardSelectSheet({ fee, onClose }: { fee: string; onClose: () => void }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const account = useAccountInfo();
  const { channel: chosen, channels, available, card, choose } = usePaymentMethod();
  const { kycPromptProxy } = useKycPromptSheet();
  const { showDepositSheet } = useDepositWithdrawSheet();
  // The card channel is chosen in this callback and not by the press on its row, so the channel
  // and the card are set in one call. Someone who leaves the flow before picking a card keeps the
  // earlier way to pay.
  const chooseCard = useChooseCard(card?.id, (next) => choose(BALANCE_CARD_CHECKOUT, next));
  // Drops all round brackets from the tip, because it stands here as a line of its own: "(up to
  // 50)" would become "up to 50".
  const bankTip = useUserAchStripeLimitTipConfig().replace(/[()]/g, '');
  // An unknown balance doesn't count as empty. Until it's known, a press on the balance row
  // chooses the balance instead of opening the deposit sheet.
  const isEmpty = available !== undefined && !hasDollars(available);
  // Builds the press handler of a channel that needs no further step: the choice is stored, then
  // the sheet closes.
  const take = (channel: PaymentMethodChannel) => () => {
    choose(channel);
    onClose();
  };
  // Builds the handler of a row that leads elsewhere. The sheet is closed before the next step
  // opens, and the stored channel isn't touched here.
  const leave = (open: () => void) => () => {
    onClose();
    open();
  };
  // Gives undefined as long as the balance isn't known, and the row then leaves out its second
  // line.
  const balanceDetail = () => {
    if (isEmpty) return $st('buy_crypto_balance_empty');
    return available && $st('buy_crypto_available', { amount: amountText(available, 'USD') });
  };
  // Wire needs both: the channel must be on offer, and the account must be one that may use it.
  const hasWire = channels.includes(WIRE_TRANSFER) && isWireForUser(account);
  // Must cover the same conditions as the rows below the title. Otherwise the title could stand
  // above nothing, or be absent above a row.
  const hasOthers = channels.includes(BALANCE_ACH_STRIPE) || channels.includes(BALANCE_CARD_CHECKOUT) || hasWire;
  return (
    <View role="radiogroup" style={styles.rows}>
      <PaymentOptionRow
        channel={BALANCE}
        isChosen={chosen === BALANCE}
        fee={$st('buy_crypto_fee', { fee })}
        detail={balanceDetail()}
        onPress={isEmpty ? leave(showDepositSheet) : take(BALANCE)}
      />
      {hasOthers && <Text style={styles.title}>{$st('buy_crypto_new_account')}</Text>}
      {channels.includes(BALANCE_ACH_STRIPE) && (
        <PaymentOptionRow
          channel={BALANCE_ACH_STRIPE}
          isChosen={chosen === BALANCE_ACH_STRIPE}
          fee={$st('buy_crypto_fee', { fee })}
          detail={bankTip}
          onPress={take(BALANCE_ACH_STRIPE)}
        />
      )}
      {channels.includes(BALANCE_CARD_CHECKOUT) && (
        <PaymentOptionRow
          channel={BALANCE_CARD_CHECKOUT}
          isChosen={chosen === BALANCE_CARD_CHECKOUT}
          fee={$st('buy_crypto_fee_and_card', { fee })}
          detail={card?.name ?? $st('buy_crypto_pay_card_text')}
          onPress={leave(() => kycPromptProxy(chooseCard))}
        />
      )}
      {hasWire && (
        <PaymentOptionRow
          channel={WIRE_TRANSFER}
          detail={$st('buy_crypto_pay_wire_text')}
          onPress={leave(() => kycPromptProxy(() => navigate(MainRouterName.DepositUSDPage)))}
        />
      )}
    </View>
  );
}
