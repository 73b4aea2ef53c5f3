/*
 * Shows the rests of coins that a bot would return, and sends the request once the user confirms.
 * The list comes ready from the caller and is there to be read: the request itself carries only
 * the order's id. `sendChange` gets the request together with the text for success and a function
 * that finds the text for a failure.
 */
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type Desk, sendChange } from '@/features/bots';
import { ErrorGenerate } from '@/lib/common/failure';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { MessageKey } from '@/locales/en';
import { Icon } from '@/ui/icons/Icon';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Text } from '@/ui/text/Text';
import type { smallBalancesOf } from './holdings';

/** There are none any more. */
const NOTHING_TO_GIVE = -20_002;

/**
 * The colour of `tipText` is also read for the icon beside the tip, so a change here affects both.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tip: { flexDirection: 'row', gap: 8, padding: 12, borderRadius: 8, backgroundColor: theme.c_FFF4DF_26282C },
    tipText: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.accent },
    text: { marginTop: 16, fontSize: 14, lineHeight: 20, color: theme.accent },
    title: { marginTop: 20, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/**
 * Takes whatever was thrown and reduces it to a code first. One code gets a message of its own,
 * and all the others share the general one.
 */
const failureText = (failure: unknown): MessageKey => {
  const { code } = ErrorGenerate.formatterError(failure);
  return code === NOTHING_TO_GIVE ? 'sr_allocate_small_balance_error_20002' : 'sr_allocate_small_balance_error';
};

interface Props {
  orderId: string;
  /**
   * Derived from the function that builds the list, so a change to its result shows up here as a
   * type error. The import is for types only and adds nothing at run time.
   */
  enableAllocateCoinsArr: ReturnType<typeof smallBalancesOf>;
  desk: Desk;
}

/** Asks before a bot gives back the rests of coins that have left its portfolio. */
export function SRAllocateSmallBalanceSheet({ orderId, enableAllocateCoinsArr, desk }: Props) {
  const styles = useStyle(createStyles);
  const { $st, api, sheet } = desk;
  // The amounts on the sheet aren't sent along, so what is returned isn't fixed by what the list
  // shows.
  const allocate = () =>
    sendChange(api.allocateSRSmallBalance(orderId), 'sr_allocate_small_balance_success', desk, {
      textOf: (failure) => $st(failureText(failure)),
    });
  // Each rest is shown without rounding to a fixed number of decimals: these amounts can be so
  // small that two decimals would read as 0.00. Cancelling dismisses the open sheets and sends
  // nothing.
  return (
    <SheetContentWrap
      title={$st('sr_allocate_small_balance')}
      content={
        <View>
          <View style={styles.tip}>
            <Icon name="info" size={16} color={String(styles.tipText.color)} />
            <Text style={styles.tipText}>{$st('sr_allocate_small_balance_tips')}</Text>
          </View>
          <Text style={styles.text}>{$st('sr_allocate_small_balance_desc')}</Text>
          <Text style={styles.title}>{$st('sr_allocate_small_balance_details')}</Text>
          {enableAllocateCoinsArr.map(({ base, baseDisplay, currentBaseAmount }) => (
            <LeftRightTextRow
              key={base}
              leftText={baseDisplay}
              rightText={new SafeDecimal(currentBaseAmount).toString()}
            />
          ))}
        </View>
      }
      cancelButton={$st('button_cancel')}
      onCancel={sheet.dismissAll}
      confirmButton={$st('button_confirm')}
      onConfirm={allocate}
    />
  );
}
