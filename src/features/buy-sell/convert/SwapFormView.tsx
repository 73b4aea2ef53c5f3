/*
 * Draws a swap form from state that it doesn't own: edits and coin choices go out through the form
 * object and the callbacks, and the new amounts come back as props. The upper card takes the
 * amount, the lower one shows the deal's estimate, and the rows between them and the button list
 * the remaining facts of the deal. Until there are coins to give, a pending view replaces the
 * whole form. Signed-out users can fill it in too, but see no balance and another text on the
 * button.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useAppSelector } from '@/core/store/AppState';
import { swapFacts } from '@/core/swap/swapDeal';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { ConvertAmountCard } from './ConvertAmountCard';
import { convertIds } from './testIds';
import type { SwapForm } from './useSwapForm';

/**
 * The row between the cards has no height, so only the page's gaps of 12 above and below it
 * separate them, 24 in all. The round button is 40 high and centred there, so it reaches 8 points
 * into each card. The zIndex keeps it above the lower card, which is drawn later, and the border
 * in the page's colour sets it off from both.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    scroll: { flex: 1 },
    page: { width: '100%', maxWidth: 480, alignSelf: 'center', padding: 16, paddingBottom: 32, gap: 12 },
    between: { height: 0, zIndex: 1, alignItems: 'center', justifyContent: 'center' },
    exchange: {
      width: 40,
      height: 40,
      borderRadius: 20,
      borderWidth: 3,
      borderColor: theme.bg,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: theme.c_F8F9FB_1B1C1F,
    },
    fact: { marginTop: 0, paddingVertical: 5 },
    factTitle: { color: theme.accentSub },
  });

interface Props {
  form: SwapForm;
  title: string;
  submit: string;
  isBusy: boolean;
  onSubmit: () => void;
  /**
   * Its counterpart for the other side is optional, but this one is required: the coin that is
   * given can be changed in every use of the form.
   */
  onChooseFrom: () => void;
  /** Lets the user choose the coin that they get. Absent if that coin is always the same. */
  onChooseTo?: () => void;
  /**
   * Drawn below the submit button, inside the same scroll area. Not shown while the form waits for
   * its coins.
   */
  children?: ReactNode;
}

/** Form for selling or converting a coin: what the user gives, what they get, and what that costs. */
export function SwapFormView({ form, title, submit, isBusy, onSubmit, onChooseFrom, onChooseTo, children }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Decides whether the upper card gets a balance object. With one, the card keeps room for "Max"
  // even while the amount is unknown; without one, it shows no balance row.
  const isSignedIn = useAppSelector(({ accountInfo }) => accountInfo.userId !== undefined);
  const { from, to, deal } = form;
  // Has to stay below the hooks: returning before them would change their number between renders
  // once the coins arrive, which React doesn't allow.
  if (form.fromCoins.length === 0) return <MarketsPending />;
  // The fact named "get" is dropped because the lower card already shows that amount. Without a
  // deal the list is empty and no rows are drawn.
  const facts = deal ? swapFacts(deal, $st).filter(({ name }) => name !== 'get') : [];
  // With "handled", a tap on a button works at once while the keyboard is open. By default, the
  // first tap would only close the keyboard.
  return (
    <ScrollView style={styles.scroll} contentContainerStyle={styles.page} keyboardShouldPersistTaps="handled">
      <ConvertAmountCard
        name="from"
        title={title}
        coin={from}
        value={form.amount}
        decimals={form.decimals}
        balance={isSignedIn ? { available: form.available } : undefined}
        most={form.most}
        error={form.error}
        onCoinPress={onChooseFrom}
        onChangeText={form.setAmount}
      />
      {onChooseTo && (
        <View style={styles.between}>
          <TouchableOpacity
            testID={convertIds.exchange}
            accessibilityLabel={$st('convert_exchange')}
            style={styles.exchange}
            onPress={form.onSwapDirExchange}
          >
            <Icon name="swapVertical" size={18} color={theme.primary} />
          </TouchableOpacity>
        </View>
      )}
      <ConvertAmountCard
        name="to"
        title={$st('convert_get')}
        coin={to}
        value={form.amount && amountText(deal?.estimate?.quantityDisplay, to, { exact: true, unit: false })}
        onCoinPress={onChooseTo}
      />
      <View>
        {facts.map(({ name, title: factTitle, value }) => (
          <LeftRightTextRow
            key={name}
            leftText={factTitle}
            rightText={value}
            leftTextStyle={styles.factTitle}
            style={styles.fact}
          />
        ))}
      </View>
      <PButton
        block
        type="primary"
        testID={convertIds.submit}
        loading={isBusy}
        text={isSignedIn ? submit : $st('convert_sign_in')}
        onPress={onSubmit}
      />
      {children}
    </ScrollView>
  );
}
