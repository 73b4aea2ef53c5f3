/*
 * Provides the heading parts that sheets share: a centred title, a description text, and a header
 * with the title on the left. Both titles take their `nativeID` from `useSheetTitleId`, which is
 * what lets the surrounding sheet refer to them as its name. A sheet should therefore use one of
 * the two, not both.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { CenterTitleText } from '../text/CenterTitleText';
import { Text } from '../text/Text';
import { useSheetTitleId } from './BottomSheet';

/**
 * In the header the title takes all the free width through `flex: 1`, which pushes the close
 * button to the right edge and makes a long title stop before it.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 60, paddingVertical: 16, paddingHorizontal: 30, alignItems: 'center', justifyContent: 'center' },
    desc: { width: '100%', paddingHorizontal: 30, fontSize: 14, lineHeight: 20, color: theme.c_292C33_1 },
    header: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 24, paddingRight: 25.5 },
    headerTitle: { flex: 1, textAlign: 'left' },
  });

/** The title of a sheet. Screen readers use it as the sheet's name. */
export function SheetTitle({ title, textColor }: { title?: ReactNode; textColor?: string }) {
  const styles = useStyle(createStyles);
  // Comes from the sheet around this component, so the title has to be rendered inside one to name
  // it.
  const id = useSheetTitleId();
  return (
    <View style={styles.row}>
      <CenterTitleText nativeID={id} text={title} style={textColor !== undefined && { color: textColor }} />
    </View>
  );
}

/**
 * Cuts the text after two lines unless told otherwise. Pass a higher `numberOfLines` for a text
 * that must be read in full.
 */
export function SheetDescText({ desc, numberOfLines = 2 }: { desc: ReactNode; numberOfLines?: number }) {
  const styles = useStyle(createStyles);
  return (
    <Text style={styles.desc} numberOfLines={numberOfLines}>
      {desc}
    </Text>
  );
}

/** A title on the left, and with `onClose` a button on the right that closes the sheet. */
export function SingleSheetHeader({ title, onClose }: { title: string; onClose?: () => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // The close button shows only an icon, so its translated label is what a screen reader
  // announces.
  const $st = useStr();
  const id = useSheetTitleId();
  return (
    <View style={styles.header}>
      <CenterTitleText nativeID={id} text={title} style={styles.headerTitle} />
      {onClose && (
        <TouchableOpacity accessibilityLabel={$st('close_page')} hitSlop={12} onPress={onClose}>
          <Icon name="failure" size={20} color={theme.c_292C33_1} />
        </TouchableOpacity>
      )}
    </View>
  );
}
