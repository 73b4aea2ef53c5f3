/*
 * Draws a sheet that lists the new shares and, when coins leave the portfolio, offers a checkbox
 * for their small rests. The box starts from the stored answer until the user touches it.
 * Confirming without the tick calls onCommit(false) directly; with the tick a second sheet opens,
 * and onCommit(true) is called only from there.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { storedChoice } from '@/core/storage/storedChoice';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { Desk } from '@/features/bots';
import { Checkbox } from '@/ui/sheets/Checkbox';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { CoinProportionList } from '../coins/CoinProportionList';
import type { Coins } from '../coins/portfolioChanges';
import { sharesOf } from './portfolioRequest';
import { rebalanceEditIds } from './testIds';

/**
 * Written with String, so storage holds 'true' or 'false' as text.
 */
const returnsRests = storedChoice({
  key: LocalStorageKey.SR_MODIFY_RETURN_SMALL_COIN_CHECKED,
  // Text other than 'true' counts as no.
  read: (stored) => stored === 'true',
  write: String,
});

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    option: { marginTop: 20, gap: 6 },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  coins: Coins;
  /** Coins leave the portfolio. */
  canReturnRests: boolean;
  desk: Desk;
  onCommit: (returnsRests: boolean) => void;
}

/**
 * Second question, reached only with the tick set, which is why its confirm button passes a fixed
 * true. Cancelling closes the sheets without calling onCommit.
 */
function SRReturnSmallCoinConfirmSheet({ desk: { $st, sheet }, onCommit }: Pick<Props, 'desk' | 'onCommit'>) {
  return (
    <SheetContentWrap
      title={$st('sr_return_small_coin_confirm_sheet_title')}
      content={$st('sr_return_small_coin_confirm_sheet_tips')}
      cancelButton={$st('trade_cancel')}
      onCancel={sheet.dismissAll}
      confirmButton={$st('trade_enter')}
      onConfirm={() => onCommit(true)}
    />
  );
}

/** Shows the new portfolio once more, and asks what should become of coins that are too little to be sold. */
export function SRChangeCoinsCheckSheet({ coins, canReturnRests, desk, onCommit }: Props) {
  const styles = useStyle(createStyles);
  const { $st, sheet } = desk;
  const remembered = returnsRests.useChoice() ?? false;
  // Undefined until the box is touched. A plain false here would hide the remembered answer.
  const [picked, pick] = useState<boolean>();
  // A remembered yes must not count when no coin leaves, as the box isn't shown then and the user
  // couldn't take it back.
  const isChecked = canReturnRests && (picked ?? remembered);
  const commit = () => {
    // Stored only when the box was shown; otherwise a change in which no coin leaves would
    // overwrite the remembered answer with false. It is stored before the second sheet, so
    // cancelling there keeps it.
    if (canReturnRests) returnsRests.choose(isChecked);
    if (!isChecked) onCommit(false);
    else {
      sheet.present(StackBottomSheetType.custom, <SRReturnSmallCoinConfirmSheet desk={desk} onCommit={onCommit} />);
    }
  };
  return (
    <SheetContentWrap
      title={$st('sr_order_change_coins_action_title')}
      content={
        <View>
          <CoinProportionList portfolio={sharesOf(coins)} />
          {canReturnRests && (
            <View style={styles.option}>
              <Checkbox
                testID={rebalanceEditIds.returnRests}
                checked={isChecked}
                text={$st('sr_return_small_coin_check_title')}
                onChange={pick}
              />
              <Text style={styles.text}>{$st('sr_return_small_coin_check_tips')}</Text>
            </View>
          )}
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={sheet.dismissAll}
      confirmButton={$st('trade_enter')}
      onConfirm={commit}
    />
  );
}
