/*
 * Draws the withdrawal form for one coin on one chain. What the user types, the mistakes and the
 * sending live in `useWithdrawForm`; this view hands it each change and shows what it answers. The
 * chain belongs to the parent: the chain buttons and the saved addresses both ask for another one
 * through `onChain`, and the new coin comes back as the `coin` prop. Fee, limits, memo field and
 * notes all follow from that prop.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { findCoin, getCurrencyDisplayName, getMemoOrTag } from '@/core/wallet/chains';
import type { Destination } from '@/core/wallet/savedAddresses';
import { useChooseAddress } from '@/features/address-book';
import { amountText } from '@/lib/common/figures';
import { plainKeys } from '@/lib/common/plainKeys';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { PButton } from '@/ui/buttons/PButton';
import { AddressField, AddressFieldButton } from '@/ui/coins/AddressField';
import { ChainButtons } from '@/ui/coins/ChainButtons';
import { FieldNote } from '@/ui/inputs/FieldNote';
import { FormField } from '@/ui/inputs/FormField';
import { TradeField } from '@/ui/inputs/TradeField';
import { Loaded } from '@/ui/loading/Loaded';
import { toast } from '@/ui/overlays/toast';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { Notes } from '@/ui/text/Notes';
import { AvailableBalanceView } from '../parts/AvailableBalanceView';
import { MaintenanceNotice } from '../parts/MaintenanceNotice';
import { transferIds } from '../testIds';
import { AddressBookEntranceView } from './AddressBookEntranceView';
import { useWithdrawForm } from './useWithdrawForm';
import { mostToWithdraw } from './withdrawAmount';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    form: { gap: 20 },
    section: { gap: 12 },
    row: { marginTop: 0, paddingVertical: 5 },
    title: { color: theme.accentSub },
  });

/** Height of three lines of figures. */
const BALANCE_HEIGHT = 120;

interface Props {
  /**
   * `coinName` is the same on every chain of a coin, while `currency` tells the chains apart.
   */
  coin: DWCoinInfo;
  /** Every coin on every chain. */
  coins: readonly DWCoinInfo[];
  /** Address with which the form is filled in, from the address book or an earlier withdrawal. */
  first?: Destination;
  /** Checks whether withdrawals are stopped, and tells the user if they are. */
  mayWithdraw: () => Promise<boolean>;
  /** Called when the user chooses the same coin on another chain. */
  onChain: (coin: DWCoinInfo) => void;
}

/** Notes on what the user should know before they choose an address. */
function WithdrawTips({ coin }: { coin: DWCoinInfo }) {
  const $st = useStr();
  const name = getCurrencyDisplayName(coin, $st);
  // The first and last notes are there for each coin; the two between them become a falsy entry
  // where they don't apply. BTC without a memo and without `noReserve` gives the general tip, a
  // falsy entry, the BTC tip and `withdraw_tip_bottom_content_2`.
  return (
    <Notes
      lines={[
        $st('balance_tip_content_withdraw', { coin: name }),
        coin.withdraw_memo && $st('withdraw_tip_memo', { name: getMemoOrTag(coin.coinName).toLowerCase() }),
        coin.coinName === 'BTC' && $st('withdraw_tip_bottom_btc_content'),
        coin.noReserve ? $st('withdraw_no_reserve_tip', { coin: name }) : $st('withdraw_tip_bottom_content_2'),
      ]}
    />
  );
}

/** Form for the address, memo and amount of a withdrawal, with what it costs and what arrives. */
export function WithdrawForm({ coin, coins, first, mayWithdraw, onChain }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const chooseAddress = useChooseAddress();
  const form = useWithdrawForm({ coin, first, mayWithdraw });
  const { to, withdrawable } = form;
  const written = (value: string | undefined) => amountText(value, coin.coinName, { exact: true });
  // Can be zero or absent. The hint below tests `Number(min) > 0`, so '0.001' shows a minimum,
  // while '0' and undefined (NaN) show none.
  const { min } = coin.limits.withdraw;

  const chooseChain = (chosen: DWCoinInfo) => {
    // A tap on the present chain ends here, so it doesn't reach `leaveChain` and the destination
    // stays as it is.
    if (chosen.currency === coin.currency) return;
    // Only the destination is told of the change. The amount stays, because `WithdrawPage` keys
    // this form by coin name and a new chain doesn't mount it anew.
    to.leaveChain();
    onChain(chosen);
  };
  const openSaved = () =>
    chooseAddress(coin, (address) => {
      // A saved address without a chain counts for the chain now shown. One with a chain is looked
      // up under the same coin name, so the coin can change its chain here but never its name.
      const chosen = address.chain ? findCoin(coins, coin.coinName, address.chain) : coin;
      // The chain of the saved address may not be among the coins offered. Stopping here leaves
      // both the present chain and the destination untouched.
      if (!chosen) {
        toast($st('withdraw_not_offered', { coin: coin.coinName }));
        return;
      }
      // There is no `leaveChain` here, unlike in `chooseChain`, since `to.choose` hands over an
      // address that goes with the chosen chain.
      onChain(chosen);
      // This goes past `form.typeAddress`, so the mark for a checked address stays: if a mistake
      // was showing, the new address is judged at once on the next render.
      to.choose(address);
    });

  // Both branches below draw these buttons, so the user can still move away from a chain whose
  // withdrawals are stopped.
  const chains = <ChainButtons coin={coin} coins={coins} onChoose={chooseChain} />;
  // This return has to stay below the hooks, which must run in the same order on each render. As
  // the hook's state outlives the branch, an amount typed earlier is back once an open chain is
  // chosen.
  if (!coin.withdraw_enabled) {
    return (
      <View style={styles.form}>
        {chains}
        <MaintenanceNotice coin={coin} type="withdraw" />
      </View>
    );
  }
  // Until the withdrawable balance is known, the tag for the whole balance is missing and the
  // submit button is disabled. The tag fills in its amount through `typeAmount`, just as if it had
  // been typed, so a mistake shown for the old amount goes away.
  return (
    <View style={styles.form}>
      {chains}
      <View style={styles.section}>
        <AddressBookEntranceView coin={coin} />
        <AddressField
          value={to.address}
          error={form.addressError}
          onChange={form.typeAddress}
          onBlur={() => form.leave('address')}
          more={
            <AddressFieldButton
              icon="book"
              label={$st('withdraw_address_saved')}
              testID={transferIds.savedAddresses}
              onPress={openSaved}
            />
          }
        />
        {coin.withdraw_memo && (
          <View>
            <FormField
              label={getMemoOrTag(coin.coinName)}
              value={to.memo}
              clean={plainKeys}
              onTextChanged={to.typeMemo}
              inputProps={{ testID: transferIds.memo, autoCapitalize: 'none', autoCorrect: false }}
            />
            <FieldNote hint={$st('withdraw_memo_hint')} />
          </View>
        )}
      </View>
      <View style={styles.section}>
        <TradeField
          label={`${$st('withdraw_amount_label')} (${coin.coinName})`}
          value={form.amount}
          error={form.amountError}
          hint={Number(min) > 0 ? $st('withdraw_least', { min: written(min) }) : undefined}
          testID={transferIds.amount}
          tag={withdrawable.data && [$st('withdraw_all')]}
          onSelectTagIndex={() => withdrawable.data && form.typeAmount(mostToWithdraw(withdrawable.data, coin))}
          onTextChanged={form.typeAmount}
          onBlur={() => form.leave('amount')}
        />
        <Loaded of={withdrawable} height={BALANCE_HEIGHT}>
          {(known) => <AvailableBalanceView coin={coin} dwType="withdraw" balance={known} dwAvailable={known.left} />}
        </Loaded>
      </View>
      <View>
        <View testID={transferIds.fee}>
          <LeftRightTextRow
            leftText={$st('withdraw_fee')}
            rightText={written(coin.fee)}
            leftTextStyle={styles.title}
            style={styles.row}
          />
        </View>
        <View testID={transferIds.arrives}>
          <LeftRightTextRow
            leftText={$st('withdraw_arrives')}
            rightText={written(form.arriving)}
            leftTextStyle={styles.title}
            style={styles.row}
          />
        </View>
      </View>
      <PButton
        block
        type="primary"
        text={$st('withdraw_submit_coin', { coin: coin.coinName })}
        testID={transferIds.submit}
        loading={form.isBusy}
        disabled={!withdrawable.data}
        onPress={form.submit}
      />
      <WithdrawTips coin={coin} />
    </View>
  );
}
