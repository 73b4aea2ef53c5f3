import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { CloseChoices } from './CloseChoices';

const createStyles = (theme: Theme) =>
  StyleSheet.create({ text: { fontSize: 14, lineHeight: 20, color: theme.accentSub }, note: { marginTop: 14 } });

interface Props {
  text: string;
  /** Stands below the choices. */
  note?: string;
  /** The coin that all others can be turned into, and how much of it that makes; no amount while it isn't known. */
  into: { coin: string; value: SafeDecimal | undefined };
  /** Coins that the bot holds. */
  held: readonly { coin: string; value: number | SafeDecimal | undefined }[];
  /**
   * Choice that is made for the user at first. Undefined until it is known: a choice must not change under the user's
   * finger.
   */
  suggested: boolean | undefined;
  onConfirm: (converts: boolean) => void;
}

/** Asks what should become of the coins of a bot that is stopped. */
export function CloseCoinsSheet({ text, note, into, held, suggested, onConfirm }: Props) {
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const $st = useStr();
  const [picked, pick] = useState<boolean>();
  const converts = picked ?? suggested;
  const amount = (value: number | SafeDecimal, coin: string) => amountText(value, coin);
  const kept = held.flatMap(({ value, coin }) => (new SafeDecimal(value).isZero() ? [] : amount(value ?? 0, coin)));
  const choices = [
    {
      value: true,
      title: $st('grid_pro_sell', { coin: into.coin }),
      returns: into.value && $st('bot_stop_returns', { coins: amount(into.value, into.coin) }),
    },
    {
      value: false,
      title: $st('grid_pro_not_sell'),
      returns: kept.length > 0 ? $st('bot_stop_returns', { coins: kept.join(' + ') }) : undefined,
    },
  ];
  return (
    <SheetContentWrap
      title={$st('grid_pro_confirm')}
      content={
        <View>
          <Text style={styles.text}>{text}</Text>
          <CloseChoices choices={choices} value={converts} onChange={pick} />
          {note && <Text style={[styles.text, styles.note]}>{note}</Text>}
        </View>
      }
      cancelButton={$st('bot_keep_running')}
      onCancel={sheet.dismissAll}
      confirmButton={$st('grid_pro_stop')}
      confirmDisabled={converts === undefined}
      onConfirm={() => {
        sheet.dismissAll();
        onConfirm(converts === true);
      }}
    />
  );
}
