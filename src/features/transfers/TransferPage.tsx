/*
 * Draws the form for a transfer: the two accounts with a button between them that swaps their
 * direction, the coin, the amount and the button to send it. The page keeps no state of its own.
 * Values and actions come from useTransfer, and each input is passed straight back to it. The coin
 * is chosen on another page, which returns it through a callback.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { CoinIcon } from '@/ui/coins/IconCoinMarket';
import { coinIds } from '@/ui/coins/testIds';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { TradeField } from '@/ui/inputs/TradeField';
import { FormPage } from '@/ui/layout/FormPage';
import { RowJumpView } from '@/ui/rows/RowJumpView';
import { Text } from '@/ui/text/Text';
import { transferIds } from './testIds';
import { useTransfer } from './useTransfer';

/**
 * Width and height of the round swap button. Its side margins are -32 / 2 + 4 = -12, so it takes
 * up 32 - 24 = 8 in the row: the cards stand 8 apart, and the button covers 12 of each.
 */
const BUTTON = 32;

/**
 * The second card is drawn after the button and would cover part of it, so the button gets a
 * zIndex.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { gap: 16 },
    accounts: { minHeight: 85, flexDirection: 'row', alignItems: 'center' },
    account: {
      flex: 1,
      alignSelf: 'stretch',
      justifyContent: 'center',
      gap: 4,
      paddingHorizontal: 20,
      borderRadius: 12,
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    label: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    coin: { backgroundColor: theme.c_F8F9FB_1B1C1F },
    name: { fontSize: 15, lineHeight: 21, fontWeight: '500', color: theme.accent },
    turn: {
      zIndex: 1,
      width: BUTTON,
      height: BUTTON,
      marginHorizontal: -BUTTON / 2 + 4,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: BUTTON / 2,
      boxShadow: '0 2px 6px #00000026',
      backgroundColor: theme.isLight ? '#FFFFFF' : '#34384A',
    },
  });

/**
 * One side of the transfer. Both cards share the row's width equally and stretch to its height, so
 * a long name on one side doesn't leave the other shorter.
 */
function Account({ label, name }: { label: string; name: string }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.account}>
      <Text style={styles.label}>{label}</Text>
      <Text style={styles.name}>{name}</Text>
    </View>
  );
}

/** Page for moving coins between the spot balance and the balance for futures. */
export default function TransferPage() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // What isn't needed by name stays together in form: the amount and its error, the busy state and
  // the actions.
  const { toFutures, coins, coin, available, ...form } = useTransfer();
  const names = [$st('transfer_future_account'), $st('transfer_spot_account')];
  // The names are listed as futures, spot, which fits a transfer out of futures. With toFutures
  // they are turned round, giving from spot and to futures. Reversing in place does no harm, as
  // the array is made anew on each render.
  const [from = '', to = ''] = toFutures ? names.reverse() : names;
  const chooseCoin = () => navigate(MainRouterName.ChooseAsset, { coins, chosen: coin, onSelect: form.chooseCoin });
  // While the available amount is undefined, the field has no tag for taking all of it and the
  // button stays disabled. The tag enters the amount through form.type, the same way as typing
  // does.
  return (
    <FormPage bodyStyle={styles.body} header={<NavigationHeader title={$st('transfer_title')} />}>
      <View style={styles.accounts}>
        <Account label={$st('transfer_account_from')} name={from} />
        <TouchableOpacity
          testID={transferIds.turn}
          accessibilityLabel={$st('transfer_turn')}
          hitSlop={8}
          style={styles.turn}
          onPress={form.turn}
        >
          <Icon name="swap" size={16} color={theme.accent} />
        </TouchableOpacity>
        <Account label={$st('transfer_account_to')} name={to} />
      </View>
      <RowJumpView
        icon={<CoinIcon target={coin} size="small" />}
        text={coin}
        rightImg={<Icon name="chevronDown" />}
        style={styles.coin}
        testID={coinIds.choose}
        onClick={chooseCoin}
      />
      <TradeField
        label={$st('transfer_amount', { coin })}
        value={form.amount}
        error={form.error}
        hint={$st('transfer_available', { amount: amountText(available, coin, { exact: true }) })}
        testID={transferIds.amount}
        tag={available === undefined ? undefined : [$st('transfer_all')]}
        onSelectTagIndex={() => available && form.type(available)}
        onTextChanged={form.type}
      />
      <PButton
        block
        type="primary"
        text={$st('transfer_action')}
        testID={transferIds.submit}
        loading={form.isBusy}
        disabled={available === undefined}
        onPress={form.submit}
      />
    </FormPage>
  );
}
