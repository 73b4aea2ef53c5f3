import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useTranslators } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { type AmountInput, TextAndSliderSyncTool } from '@/lib/bot-trading/TextAndSliderSyncTool';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { MessageKey } from '@/locales/en';
import { TradeField } from '@/ui/inputs/TradeField';
import { TradeSlider } from '@/ui/inputs/TradeSlider';
import { toastBottom } from '@/ui/overlays/toast';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { ActionSheetFooter } from '@/ui/sheets/ActionSheetFooter';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { botIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { paddingHorizontal: 24 },
    slider: { marginTop: 14, marginBottom: 8 },
    name: { fontSize: 13, color: theme.accentSub },
    value: { fontSize: 13 },
    text: { marginTop: 12, fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

interface Props {
  coin: string;
  /** Decimals of the amount. */
  places: number;
  /** The least that the bot takes, if there is one and it is known. */
  least?: string;
  /** What becomes of the money. */
  text: MessageKey;
  /** Gets an amount that the account has and the bot takes. */
  onAdd: (amount: string) => void;
}

/** Puts more of the user's money into a running bot. What differs between the bots is the least amount and the request. */
export function AddPositionSheet({ coin, places, least = '', text, onAdd }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const sheet = useAppSheet();
  const { $st, $num } = useTranslators();
  const available = useCoinBalance(coin)?.available;
  const [input, setInput] = useState<AmountInput>({ moved: 'text', text: '', slider: 0 });
  const [amount, share] = TextAndSliderSyncTool.gridInvestAndInvestPercent(input, available, places);
  const figure = new SafeDecimal(amount);

  const minimum = $st('fsa_order_add_position_range_min', { min: `${$num(least || 0, { coin })} ${coin}` });
  const errorOf = () => {
    if (!amount || available === undefined) return undefined;
    if (figure.gt(available)) return $st('fsa_order_add_position_max', { max: $num(available, { coin }), quote: coin });
    return least && figure.lt(least) ? `${$st('fsa_order_add_position_total_need')} ${minimum}` : undefined;
  };
  const error = errorOf();
  const confirm = () => {
    if (error) toastBottom(error);
    else if (!figure.gt(0)) toastBottom($st('fsa_order_add_position_none_input'));
    else if (available !== undefined) onAdd(figure.toDecimalPlaces(places, SafeDecimal.ROUND_DOWN).toString());
  };
  return (
    <SheetScrollView fits contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
      <SheetTitle title={$st('fsa_order_operation_add_position')} />
      <TradeField
        testID={botIds.amount}
        label={`${$st('fsa_order_add_position_total_need')} (${coin})`}
        value={amount}
        precision={places}
        error={error}
        hint={least ? minimum : undefined}
        onTextChanged={(next) => setInput({ moved: 'text', text: next, slider: 0 })}
      />
      <TradeSlider
        style={styles.slider}
        mainColor={error ? theme.warning : theme.primary}
        bgColor={theme.secondarySub}
        progress={share}
        onProgressChanged={({ nativeEvent }) => setInput({ moved: 'slider', text: '', slider: nativeEvent.progress })}
      />
      <LeftRightTextRow
        leftText={$st('sr_order_add_position_max')}
        rightText={available === undefined ? UNKNOWN_FIGURE : `${$num(available, { coin })} ${coin}`}
        leftTextStyle={styles.name}
        rightTextStyle={styles.value}
      />
      <Text style={styles.text}>{$st(text)}</Text>
      <View>
        <ActionSheetFooter
          cancelText={$st('trade_cancel')}
          commitText={$st('trade_enter')}
          enableCommit={figure.gt(0) && !error}
          onCancel={sheet.dismissAll}
          onCommit={confirm}
        />
      </View>
    </SheetScrollView>
  );
}
