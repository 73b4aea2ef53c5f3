/*
 * Edits two alternative stop-loss percentages in one sheet, with a tab for each. The typed texts
 * are drafts in local state and reach the caller only when they are saved. Saving checks the draft
 * of the open tab, puts a minus before it, passes an empty text for the other one and closes the
 * sheet. Cancelling closes it without a call to `onEnter`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { CancelEnterCell } from '@/ui/buttons/CancelEnterCell';
import { TradeField } from '@/ui/inputs/TradeField';
import { toast } from '@/ui/overlays/toast';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { type AppSheet, StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { SliderTopBar } from '@/ui/tabs/SliderBar';
import { martingaleIds } from '../testIds';
import { PercentSign } from './PercentSign';

const styles = StyleSheet.create({
  sheet: { flexShrink: 1, paddingHorizontal: 24, paddingBottom: 28 },
  body: { gap: 22, paddingBottom: 24 },
});

/**
 * The limit itself is allowed, because the check is for greater than: 100 passes and 101 is
 * refused.
 */
const MOST = 100;
const Tab = { total: 0, unrealized: 1 } as const;

/**
 * At least one of the two texts is empty. Both are when the field was saved empty, which clears
 * the stop-loss.
 */
type OnEnter = (total: string, unrealized: string) => void;

interface Props {
  total: string;
  unrealized: string;
  onEnter: OnEnter;
  onClose: () => void;
}

function MartingaleStopLossSheet({ total, unrealized, onEnter, onClose }: Props) {
  const $st = useStr();
  // Opens on the unrealized loss if one is given, and otherwise on the total, also when neither is
  // set.
  const [tab, setTab] = useState<number>(unrealized ? Tab.unrealized : Tab.total);
  // Drafts in the order of `Tab`, which is used as the index. Keeping both lets the user switch
  // tabs without losing a text.
  const [losses, setLosses] = useState([total, unrealized]);
  const loss = losses[tab] ?? '';
  // An empty field isn't zero: it means that no stop-loss is wanted and may be saved. A typed 0 is
  // an error.
  const isZero = loss !== '' && new SafeDecimal(loss).isZero();
  // Holds the message to show, or false when the loss can be saved.
  const error = new SafeDecimal(loss).gt(MOST)
    ? $st('martingale_stop_loss_percentage_hint', { percent: MOST })
    : isZero && $st('martingale_error_stop_loss_is_zero');
  const enter = () => {
    if (error) {
      toast(error);
      return;
    }
    // A loss of 5 becomes -5, while an empty text stays empty and doesn't turn into a lone minus.
    const signed = loss && `-${loss}`;
    // A draft left in the other tab is dropped here, which keeps the two kinds of loss from being
    // set together.
    onEnter(tab === Tab.total ? signed : '', tab === Tab.unrealized ? signed : '');
    onClose();
  };
  return (
    <View style={styles.sheet}>
      <SheetTitle title={$st('martingale_stop_loss_percentage')} />
      <SheetScrollView fits contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        <SliderTopBar
          items={[
            { text: $st('martingale_stop_loss_sheet_total_profit') },
            { text: $st('martingale_stop_loss_sheet_unrealized_profit') },
          ]}
          index={tab}
          onSelected={setTab}
        />
        <TradeField
          key={tab}
          testID={martingaleIds.loss}
          label={$st('martingale_stop_loss_label')}
          value={loss}
          precision={1}
          textInputProps={{ maxLength: 4 }}
          renderPrefixView={() => <PercentSign text="-" />}
          renderSuffixView={() => <PercentSign />}
          error={error || undefined}
          hint={$st(
            tab === Tab.total
              ? 'martingale_stop_loss_percentage_tip'
              : 'martingale_stop_loss_unrealized_percentage_tip',
          )}
          onTextChanged={(text) => setLosses(losses.map((each, index) => (index === tab ? text : each)))}
        />
      </SheetScrollView>
      <CancelEnterCell enterText={$st('button_save')} onCancel={onClose} onOK={enter} />
    </View>
  );
}

/**
 * Asks for the loss at which a bot stops, in percent: of all its profit or of the unrealized one, never both. The losses
 * are given without their sign and handed back with it.
 */
export const showMartingaleStopLossSheet = (
  sheet: AppSheet,
  total: string,
  unrealized: string,
  onEnter: OnEnter,
): void =>
  sheet.present(
    StackBottomSheetType.custom,
    <MartingaleStopLossSheet total={total} unrealized={unrealized} onEnter={onEnter} onClose={sheet.dismissAll} />,
    ['80%'],
  );
