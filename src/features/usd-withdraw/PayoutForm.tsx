/*
 * Lets the user enter an amount, choose a bank and send a withdrawal, and shows what limits the
 * amount. `usePayout` holds the state and the actions; the components here turn its values into
 * fields, notes and summary rows. The limits load separately from the rest, so the form can be
 * filled in while they are on their way, but not sent. If no known bank is chosen, the fields for
 * a new one appear in the same page.
 */
import { StyleSheet, View } from 'react-native';
import { useApiKey } from '@/core/account/useAccount';
import { useBalanceByAPIKey } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { SignatureBank, SignatureTransferType } from '@/lib/trade/dollarBanks';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { ChoiceList } from '@/ui/choices/ChoiceList';
import { FieldNote } from '@/ui/inputs/FieldNote';
import { TradeField } from '@/ui/inputs/TradeField';
import { Loaded } from '@/ui/loading/Loaded';
import { Notes } from '@/ui/text/Notes';
import { Text } from '@/ui/text/Text';
import { AddBankForm } from './AddBankForm';
import { bankTitle, DAYS } from './bankTitle';
import {
  type Allowed,
  canBeSold,
  heldDollars,
  isDayLimited,
  isLeftover,
  mostDollars,
  type PayoutTerms,
} from './payoutRules';
import { usdWithdrawIds } from './testIds';
import { openDollarDeposits, usePayout } from './usePayout';
import { WithdrawSummaryRow } from './WithdrawSummaryRow';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    form: { gap: 24 },
    section: { gap: 12 },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    link: { minHeight: 32, marginHorizontal: 4, alignSelf: 'flex-start', justifyContent: 'center' },
    linkText: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.primary },
  });

/**
 * Key of the choice for a new bank. It shares one list with the bank IDs, so no ID may be the same
 * word.
 */
const NEW = 'new';
/** Height that is kept free while the note on how many dollars can be withdrawn loads. */
const ALLOWED_HEIGHT = 40;

/**
 * Accepts undefined because the fee may not be known yet, and nothing arrives until an amount
 * covers it.
 */
const dollars = (value: string | undefined) => amountText(value, 'USD', { exact: true });

/** Note about dollars on hold, with a link to the deposits, which may tell until when. */
function HeldNote({ hint }: { hint: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View>
      <FieldNote hint={hint} />
      <TouchableOpacity
        accessibilityRole="link"
        testID={usdWithdrawIds.deposits}
        style={styles.link}
        onPress={openDollarDeposits}
      >
        <Text style={styles.linkText}>{$st('usd_withdraw_deposits')}</Text>
      </TouchableOpacity>
    </View>
  );
}

interface NoteProps {
  allowed: Allowed;
  terms: PayoutTerms;
  /** Error that stands above this note. */
  error?: string;
}

/** Tells how many dollars the user can withdraw, and why not all of them. */
function AllowedNote({ allowed, terms, error }: NoteProps) {
  const $st = useStr();
  // Undefined until the balances are there. The note then speaks of dollars alone and is drawn
  // again once coins are known.
  const balances = useBalanceByAPIKey(useApiKey())?.trade.balances;
  const markets = useExchangeSymbolData();
  // True only if less than 1 dollar is left and at least one coin is large enough for an order.
  // While markets or balances are absent this is undefined, which `isDayLimited` takes as false.
  const wouldSell = markets && isLeftover(allowed.balance) && balances?.some((coin) => canBeSold(coin, markets));
  // The lowest of all limits, rounded down to cents: a balance of 120.559 with no lower limit
  // reads as 120.55.
  const most = dollars(mostDollars(terms, allowed));
  // This comes before the advice to sell coins. If the day's limit is used up, the dollars from a
  // sale couldn't leave today either.
  if (isDayLimited(terms, allowed, wouldSell)) {
    // `wrongDollars` builds its message from the same key and the same amount, so comparing the
    // two texts is enough to find a double. A change to the wording or values in just one place
    // would show both.
    const hint = $st('usd_withdraw_day_limit', { most });
    // Whoever has typed more reads the same as an error.
    return hint === error ? null : <FieldNote hint={hint} />;
  }
  if (wouldSell) return <HeldNote hint={$st('usd_withdraw_only_crypto', { most })} />;
  // The result is in whole cents, so a hold below one cent is "0" too: of 671.24033666 with 671.24
  // free, nothing counts as held.
  const held = heldDollars(allowed);
  if (held === '0') return <FieldNote hint={$st('usd_withdraw_available', { most })} />;
  return <HeldNote hint={$st('usd_withdraw_available_held', { most, held: dollars(held) })} />;
}

interface Props {
  type: SignatureTransferType;
  /** Bank accounts that the exchange knows. */
  banks: readonly SignatureBank[];
  /**
   * Handed on to `usePayout` together with `onSent`; the form itself calls neither.
   */
  reloadBanks: () => void;
  onSent: () => void;
}

/** Form for withdrawing dollars to a bank, with the fee and what arrives. */
export function PayoutForm({ type, banks, ...props }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const form = usePayout({ type, banks, ...props });
  const { allowed, terms, bank } = form;
  // The known banks come first and the new one last. Each test ID is made from the option's key,
  // so both kinds of choice are found in the same way.
  const options = [
    ...banks.map(({ bankId, bankName, bankNumber }) => ({ key: bankId, text: bankTitle(bankName, bankNumber) })),
    { key: NEW, text: $st('usd_withdraw_new_bank') },
  ].map((option) => ({ ...option, testID: usdWithdrawIds.bank(option.key) }));
  // Without known banks there is nothing to choose from, so the list is left out. The form for a
  // new bank has `round` as its key: when that changes, React builds the fields anew and drops
  // what they held themselves. The button waits only for the limits and isn't disabled by wrong
  // input.
  return (
    <View style={styles.form}>
      <View>
        <TradeField
          label={$st('usd_withdraw_amount')}
          value={form.amount}
          precision={2}
          error={form.amountError}
          testID={usdWithdrawIds.amount}
          tag={allowed.data && [$st('usd_withdraw_all')]}
          onSelectTagIndex={form.takeAll}
          onTextChanged={form.typeAmount}
          onBlur={form.leaveAmount}
        />
        <Loaded of={allowed} height={ALLOWED_HEIGHT}>
          {(known) => <AllowedNote allowed={known} terms={terms} error={form.amountError} />}
        </Loaded>
      </View>
      {banks.length > 0 && (
        <View style={styles.section}>
          <Text role="heading" style={styles.title}>
            {$st('usd_withdraw_to')}
          </Text>
          <ChoiceList options={options} isChosen={(key) => key === (bank?.bankId ?? NEW)} onPress={form.chooseBank} />
        </View>
      )}
      {!bank && <AddBankForm key={form.newBank.round} form={form.newBank} />}
      <View>
        <WithdrawSummaryRow
          title={$st('usd_withdraw_fee')}
          value={dollars(terms.fee)}
          originalFee={terms.usualFee && dollars(terms.usualFee)}
          tag={terms.tag}
        />
        <WithdrawSummaryRow title={$st('usd_withdraw_arrives')} value={dollars(form.arriving)} />
        <WithdrawSummaryRow title={$st('usd_withdraw_time')} value={$st('usd_withdraw_days', { days: DAYS[type] })} />
      </View>
      <PButton
        block
        type="primary"
        text={$st('usd_withdraw_button')}
        testID={usdWithdrawIds.submit}
        loading={form.isSending}
        disabled={!allowed.data}
        onPress={form.submit}
      />
      <Notes lines={[$st('usd_withdraw_own_name'), ...terms.rules]} />
    </View>
  );
}
