/*
 * Asks the user to pick one item of a radio list and delivers the result as an Observable. The
 * mark lives in the container while the sheet is open, so moving it tells the caller nothing.
 * Pressing OK hands the marked key to `answer`, which dismisses the sheet and emits, while
 * cancelling takes the same path without a key. Closing the sheet in another way is covered by the
 * callback given to `present`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Observable } from 'rxjs';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ask } from '../alerts/showAlert';
import { CancelEnterCell } from '../buttons/CancelEnterCell';
import { RadioList } from '../choices/RadioList';
import { Text } from '../text/Text';
import { SheetScrollView } from './DragArea';
import { SheetTitle } from './SheetTitle';
import { type AppSheet, StackBottomSheetType } from './StackBottomSheet';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 30, paddingBottom: AppConstants.bottomOffset },
    choice: { flexGrow: 0 },
    desc: { marginBottom: 20, fontSize: 14, lineHeight: 20, color: theme.c_292C33_1 },
    buttons: { marginTop: 34 },
  });

interface Choice<K extends string | number> {
  title: string;
  content?: string;
  items: readonly { key: K; name: string }[];
  /**
   * Key marked at the start. Without it nothing is marked, and pressing OK straight away answers
   * undefined, the same as cancelling.
   */
  defaultKey?: K;
}

interface ContainerProps<K extends string | number> extends Choice<K> {
  onSubmit: (key?: K) => void;
  onCancel: () => void;
}

function SheetSelectorContainer<K extends string | number>(props: ContainerProps<K>) {
  const { title, content, items, defaultKey, onSubmit, onCancel } = props;
  const styles = useStyle(createStyles);
  // Takes `defaultKey` as the initial value only. From then on `RadioList` gets the mark from this
  // state and reports changes back to it.
  const [marked, setMarked] = useState(defaultKey);
  return (
    <View style={styles.body}>
      <SheetTitle title={title} />
      <SheetScrollView fits style={styles.choice}>
        {content !== undefined && <Text style={styles.desc}>{content}</Text>}
        <RadioList items={items} defaultKey={marked} onChange={setMarked} />
      </SheetScrollView>
      <CancelEnterCell style={styles.buttons} onCancel={onCancel} onOK={() => onSubmit(marked)} />
    </View>
  );
}

/**
 * Lets the user choose in the app sheet. Answers the key that is marked when they press "OK", and undefined however
 * else the sheet closes.
 */
export const SelectorSheet = <K extends string | number>({
  appSheet,
  height = 433,
  ...choice
}: Choice<K> & { appSheet: AppSheet; height?: number }): Observable<K | undefined> =>
  ask((emit) => {
    // Dismisses before it emits, so a subscriber that opens another sheet in the same app sheet
    // doesn't have it closed by this `dismissAll`.
    const answer = (key?: K) => {
      appSheet.dismissAll();
      emit(key);
    };
    const body = <SheetSelectorContainer {...choice} onSubmit={answer} onCancel={() => answer()} />;
    // The height goes in as the only snap point, 433 unless the caller gives another. The last
    // argument runs on closing and answers undefined, so a subscriber also hears of a sheet that
    // was left without a button.
    appSheet.present(StackBottomSheetType.custom, body, [height], {}, () => emit(undefined));
  });
