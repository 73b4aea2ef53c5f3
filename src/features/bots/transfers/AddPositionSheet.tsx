import { StyleSheet, View } from 'react-native';
import { useCoinBalance } from '@/core/balances/balanceHooks';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { ActionSheetFooter } from '@/ui/sheets/ActionSheetFooter';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { AmountEntry, useAmountEntry } from './AmountEntry';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { paddingHorizontal: 24 },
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
export function AddPositionSheet({ coin, places, least, text, onAdd }: Props) {
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const $st = useStr();
  const most = useCoinBalance(coin)?.available;
  const entry = useAmountEntry({ coin, places, least, most });
  return (
    <SheetScrollView fits contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
      <SheetTitle title={$st('fsa_order_operation_add_position')} />
      <AmountEntry {...entry} />
      <Text style={styles.text}>{$st(text)}</Text>
      <View>
        <ActionSheetFooter
          cancelText={$st('trade_cancel')}
          commitText={$st('trade_enter')}
          enableCommit={entry.isReady}
          onCancel={sheet.dismissAll}
          onCommit={() => entry.take(onAdd)}
        />
      </View>
    </SheetScrollView>
  );
}
