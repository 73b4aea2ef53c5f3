/*
 * Combines a title, an optional description and the option rows in one scroll area, with a close
 * button fixed below it. `data` and `defaultType` pass untouched to `SelectOptionSheet`, which
 * marks the current choice. A press on a row reports the option and then closes, while the close
 * button closes without reporting anything.
 */
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '../buttons/PButton';
import { Text } from '../text/Text';
import { SheetScrollView } from './DragArea';
import { type Option, SelectOptionSheet } from './SelectOptionSheet';
import { SheetTitle } from './SheetTitle';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexGrow: 1, flexShrink: 1 },
    desc: { paddingHorizontal: 30, fontSize: 14, lineHeight: 20, color: theme.c_292C33_FFFFFF },
    close: { alignItems: 'center', paddingTop: 17, paddingBottom: AppConstants.bottomOffset },
  });

interface Props<T extends string | number> {
  title: string;
  desc?: string;
  data: readonly Option<T>[];
  defaultType?: T;
  onChanged: (option: { title: string; type: T }) => void;
  /**
   * Called after a choice as well as by the close button, so it doesn't tell by itself whether
   * something was chosen.
   */
  onClose: () => void;
}

/** Content of a sheet in which one press makes the choice and closes the sheet. */
export function SingleChooseSheet<T extends string | number>({ title, desc, onChanged, onClose, ...list }: Props<T>) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.body}>
      <SheetScrollView fits>
        <SheetTitle title={title} />
        {desc !== undefined && <Text style={styles.desc}>{desc}</Text>}
        <SelectOptionSheet
          {...list}
          itemOnPress={(option) => {
            // Runs before the close, and also when the row pressed is the one already marked. If
            // it throws, `onClose` isn't reached and the sheet stays open.
            onChanged(option);
            onClose();
          }}
        />
      </SheetScrollView>
      <View style={styles.close}>
        <PButton type="close" onPress={onClose} />
      </View>
    </View>
  );
}
