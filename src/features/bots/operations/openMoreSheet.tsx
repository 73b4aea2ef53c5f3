import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { PButton } from '@/ui/buttons/PButton';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import type { Desk, Operation } from '../BotKind';
import { ActionSheetItem } from './ActionSheetItem';

const styles = StyleSheet.create({
  sheet: { flexShrink: 1 },
  rows: { paddingHorizontal: 24 },
  foot: { alignItems: 'center', paddingTop: 17, paddingBottom: AppConstants.bottomOffset + 4 },
});

function MoreSheet({ operations }: { operations: readonly Operation[] }) {
  const $st = useStr();
  const sheet = useAppSheet();
  return (
    <View style={styles.sheet}>
      <SheetScrollView fits contentContainerStyle={styles.rows}>
        <SheetTitle title={$st('fsa_action_sheet_more')} />
        {operations.map((operation) => (
          <ActionSheetItem key={operation.type} operation={operation} />
        ))}
      </SheetScrollView>
      <View style={styles.foot}>
        <PButton type="close" onPress={sheet.dismissAll} />
      </View>
    </View>
  );
}

/** What can be done with a bot beside what its card's buttons do. */
export const openMoreSheet = (operations: readonly Operation[], { sheet }: Pick<Desk, 'sheet'>): void =>
  sheet.present(StackBottomSheetType.custom, <MoreSheet operations={operations} />, ['80%']);
