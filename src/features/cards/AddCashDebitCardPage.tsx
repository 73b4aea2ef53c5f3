/*
 * Lets a verified user deposit US dollars from a debit card, or add a first card if there is none.
 * The page loads the open channels and the cards, then Cards turns them into accounts and picks
 * one; CardDeposit checks the amount for that account and starts the payment. Route parameters
 * steer the flow: cardId names a card that was just added, and onCardReady belongs to a purchase
 * that waits for a card. With such a purchase, a card that can pay ends the visit and the deposit
 * form isn't shown.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { map } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type ChannelStates, getPayMethodStatus, useOpenChannels } from '@/core/wallet/dollarChannels';
import { UsdAmountInput } from '@/features/bank-payments';
import { AccountPill, type FundingAccounts, useAccountPicker, useChosenAccount } from '@/features/funding-accounts';
import { VerifiedOnly } from '@/features/identity';
import { type DebitCard, removeCard, requestCards } from '@/lib/trade/cards';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationRight, useGoBack } from '@/ui/headers/NavigationHeader';
import { plainNumber } from '@/ui/inputs/numberText';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListNotice } from '@/ui/lists/ListNotice';
import { Loaded } from '@/ui/loading/Loaded';
import { LoadingView } from '@/ui/loading/LoadingView';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { useAddCard } from './AuthorizationSheet';
import { CardCheckLine } from './CardCheckLine';
import { CardGuide } from './CardGuide';
import { type CardAccount, canPay, cardAccount } from './cardAccount';
import { guideOf } from './cardGuides';
import { useCardFeeRate } from './payment/cardFee';
import { openCardDeposits } from './payment/followPayment';
import { useCardPayment } from './payment/useCardPayment';
import { cardIds } from './testIds';
import { cardAmountError, limitsText, useCardLimits } from './useCardLimits';
import { useDebitCards } from './useDebitCards';
import { openCardCheck } from './verification';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { width: '100%', alignItems: 'center', gap: 8 },
    note: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: theme.accentSub },
    first: { paddingTop: 56, paddingBottom: 24 },
  });

/** The user's cards, for the page on which they remove and add cards. */
function useAllCards(channels: ChannelStates): FundingAccounts {
  const $st = useStr();
  const add = useAddCard();
  // The object stays the same between renders until the translator, add or the channels change.
  // Through it the picker's manage list reads the cards itself, instead of taking the accounts
  // that are already on the page.
  return useMemo(
    () => ({
      title: $st('card_manage_title'),
      empty: $st('card_manage_empty'),
      question: $st('buy_crypto_delete_card'),
      read: () => requestCards().pipe(map((cards) => cards.map((card) => cardAccount(card, channels)))),
      remove: (id) => {
        void ReportManager.report(AppReportEventName.deposit_fiat_remove_card, { channel: 'debit' });
        return removeCard(id);
      },
      add,
    }),
    [$st, add, channels],
  );
}

interface DepositProps {
  account: CardAccount;
  onChoose: () => void;
}

/**
 * Form for one account. The amount is held as it was typed and goes through plainNumber only on
 * submitting. While a payment runs, isBusy disables the card pill and the button, so neither the
 * card nor the payment can be changed by a press.
 */
function CardDeposit({ account, onChoose }: DepositProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { cardId, successButton } = useRouteParams<'AddCashDebitCard'>();
  const addAnother = useAddCard();
  const limits = useCardLimits(account);
  const feeRate = useCardFeeRate();
  const { isBusy, pay, view } = useCardPayment(true);
  const [amount, setAmount] = useState('0');
  const [error, setError] = useState<string>();
  const guide = guideOf(account, { check: () => openCardCheck(account.id), addAnother }, $st);
  const submit = () => {
    void ReportManager.report(AppReportEventName.deposit_fiat_submit, { channel: 'debit' });
    const dollars = plainNumber(amount);
    // The error is set for a good amount too: undefined clears the message of an earlier try. With
    // a problem, no payment starts and the typed amount stays.
    const problem = cardAmountError(dollars, limits);
    setError(problem);
    if (problem) return;
    // onGone puts the amount back to '0', so the sum doesn't remain in the field for another
    // press.
    pay({ account, amount: dollars, feeRate, successButton, onGone: () => setAmount('0') });
  };
  return (
    <>
      <UsdAmountInput
        amount={amount}
        errorText={error}
        isBusy={isBusy}
        onAmountChange={(change) => {
          // A message belongs to the amount that was submitted, so typing removes it. The new
          // amount is checked at the next press.
          setError(undefined);
          setAmount(change);
        }}
        bankSelector={
          <View style={styles.card}>
            <AccountPill account={account} disabled={isBusy} onPress={onChoose} />
            {canPay(account) && <CardCheckLine account={account} />}
            {canPay(account) && <Text style={styles.note}>{limitsText(limits)}</Text>}
          </View>
        }
        contentView={guide && <CardGuide {...guide} isNew={account.id === cardId} />}
        submitBtn={
          <PButton
            block
            type="primary"
            text={$st('card_continue')}
            testID={cardIds.continue}
            loading={isBusy}
            disabled={isBusy}
            onPress={submit}
          />
        }
      />
      {view}
    </>
  );
}

function FirstCard() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const add = useAddCard();
  return (
    <ScrollView contentContainerStyle={styles.first}>
      <CardGuide
        icon="card"
        title={$st('card_first_title')}
        lines={[$st('card_first_text')]}
        action={{ text: $st('card_first_action'), onPress: add }}
      />
    </ScrollView>
  );
}

/**
 * Goes back to the purchase that waits for a card, as soon as one can pay. A user who checks the card on another page
 * isn't disturbed.
 */
function useWaitingPurchase(accounts: readonly CardAccount[], newCardId: string | undefined): boolean {
  const { onCardReady } = useRouteParams<'AddCashDebitCard'>();
  const isOnTop = useIsFocused();
  const goBack = useGoBack();
  const sheet = useAppSheet();
  const ready = accounts.filter(canPay);
  // The card that was just added goes first if it can pay, otherwise the first one that can. With
  // A and B both ready and B new, B is handed over; while B still can't pay, it is A.
  const card = ready.find(({ id }) => id === newCardId) ?? ready[0];
  const isOver = onCardReady !== undefined && card !== undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: once
  useEffect(() => {
    // Having a card isn't enough, the page must also have focus. A card that becomes ready while
    // another page is on top is handed over when the user returns, because isOnTop is among the
    // dependencies.
    if (!isOver || !isOnTop) return;
    sheet.dismissAll();
    onCardReady(card);
    goBack();
  }, [isOver, isOnTop]);
  // The result doesn't depend on focus, so the caller can replace the form with a loading view
  // even before the card is handed over.
  return isOver;
}

function Cards({ cards, channels }: { cards: readonly DebitCard[]; channels: ChannelStates }) {
  const $st = useStr();
  const { cardId } = useRouteParams<'AddCashDebitCard'>();
  const openPicker = useAccountPicker();
  const all = useAllCards(channels);
  const accounts = cards.map((card) => cardAccount(card, channels));
  const [account, choose] = useChosenAccount(accounts, LocalStorageKey.DEPOSTE_DEBIT_CARD_SELECTED_ID_CACHE);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a card that was just added is the one that pays
  useEffect(() => {
    // Depending on cardId alone keeps later renders from overriding a card that the user picks
    // afterwards.
    if (cardId) choose(cardId);
  }, [cardId]);
  // The hooks of this component have to stay above the early returns, or their order would change
  // between renders.
  if (useWaitingPurchase(accounts, cardId)) return <LoadingView />;
  if (!account) return <FirstCard />;
  const openCards = () =>
    openPicker({
      title: $st('card_choose'),
      accounts,
      chosenId: account.id,
      onSelect: ({ id }) => choose(id),
      manage: { text: $st('card_manage'), accounts: all },
    });
  return <CardDeposit account={account} onChoose={openCards} />;
}

/** Page for depositing US dollars from a debit card: the user chooses the card and the amount. */
export default function AddCashDebitCardPage() {
  const $st = useStr();
  const channels = useOpenChannels();
  const cards = useDebitCards();
  // Entering is reported once per mount, whether or not the channels and cards have loaded.
  useEffect(() => {
    void ReportManager.report(AppReportEventName.deposit_fiat_enter, { app_enter_from: 'debit' });
  }, []);
  const history = (
    <NavigationRight
      icon="clock"
      accessibilityLabel={$st('card_history')}
      testID={cardIds.history}
      onPress={openCardDeposits}
    />
  );
  // Cards needs both results, hence the nested loading. The notice about closed deposits appears
  // just for a user without cards; someone who has a card gets to Cards even if the channel isn't
  // OPEN.
  return (
    <TitledPage title={$st('card_title')} rightComponent={history}>
      <VerifiedOnly from="deposit">
        <Loaded of={channels}>
          {(states) => (
            <Loaded of={cards}>
              {(list) =>
                list.length === 0 && getPayMethodStatus('DEBIT', states, 'deposit') !== 'OPEN' ? (
                  <ListNotice text={$st('card_guide_closed_text')} />
                ) : (
                  <Cards cards={list} channels={states} />
                )
              }
            </Loaded>
          )}
        </Loaded>
      </VerifiedOnly>
    </TitledPage>
  );
}
