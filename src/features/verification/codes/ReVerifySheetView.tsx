/*
 * Lets the user pick how the next code is sent and hands the picked key to `onConfirm`; the
 * sending itself is left to the caller. `PhoneChannelSheet` turns the counts of past sends and the
 * waiting time into two rows, and `ReVerifySheetView` shows such rows and holds the pick until the
 * user commits.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useSecondsLeft } from '@/core/useSecondsLeft';
import { ActionSheetFooter } from '@/ui/sheets/ActionSheetFooter';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { type ChannelItem, RadioVerifyList, RadioVerifyType } from './RadioVerifyType';
import { MOST_SENDS, type Sends } from './useCodeSending';

const styles = StyleSheet.create({ body: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 24 } });

interface Props {
  title: string;
  verifyItems: readonly ChannelItem[];
  defaultType: RadioVerifyType;
  onClose: () => void;
  onConfirm: (key: RadioVerifyType) => void;
}

/** Sheet in which the user chooses how the next code is sent. */
export function ReVerifySheetView({ title, verifyItems, defaultType, onClose, onConfirm }: Props) {
  const $st = useStr();
  // `defaultType` counts only when the sheet mounts. If a row becomes usable later, because the
  // wait has ended, the pick stays as it was, and a sheet that opened with `none` needs a tap
  // first.
  const [chosen, setChosen] = useState(defaultType);
  const isChosen = chosen !== RadioVerifyType.none;
  return (
    <View style={styles.body}>
      <SheetTitle title={title} />
      <SheetScrollView fits>
        <RadioVerifyList defaultKey={chosen} items={verifyItems} onChange={setChosen} />
      </SheetScrollView>
      <ActionSheetFooter
        cancelText={$st('trade_cancel')}
        commitText={$st(
          chosen === RadioVerifyType.SUMSUB ? 'account_kyc_go_certify' : 'sign_up_send_verification_code',
        )}
        enableCommit={isChosen}
        onCancel={onClose}
        onCommit={() => {
          // Repeats the condition of `enableCommit`, so `none` can't reach `onConfirm` however the
          // footer treats a press.
          if (isChosen) onConfirm(chosen);
        }}
      />
    </View>
  );
}

interface PhoneProps extends Pick<Props, 'onClose' | 'onConfirm'> {
  sends: Sends;
  /** Time at which the next code can be sent, in milliseconds. */
  nextAt: number;
}

/** Sheet with the choice between a text message and a call. */
export function PhoneChannelSheet({ sends, nextAt, ...answers }: PhoneProps) {
  const $st = useStr();
  // One wait covers both channels: while it lasts, neither row can be chosen, even with sends
  // left.
  const isWaiting = useSecondsLeft(nextAt) > 0;
  const item = (key: 'sms' | 'voice', name: string): ChannelItem => {
    const all = MOST_SENDS[key];
    // If the limit were 5 with 3 used, 2 would be left and the row would tell all three numbers.
    // With 5 used, it shows the other text and can't be chosen.
    const over = all - sends[key];
    const desc =
      over > 0 ? $st('kyc_level_one_had_send', { used: sends[key], all, over }) : $st('kyc_verify_all_channel_desc');
    return { key, name, desc, canUse: over > 0 && !isWaiting };
  };
  const items = [item('sms', $st('kyc_change_sms_channel')), item('voice', $st('kyc_change_voice_channel'))];
  // The text message is listed first, so it wins when both can be used. If neither can, the sheet
  // opens with nothing chosen.
  const first = items.find(({ canUse }) => canUse);
  return (
    <ReVerifySheetView
      title={$st('kyc_change_verify_type')}
      verifyItems={items}
      defaultType={first?.key ?? RadioVerifyType.none}
      {...answers}
    />
  );
}
