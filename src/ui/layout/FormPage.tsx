import { type ReactNode, useEffect, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { showFocused } from '@/platform/focus';
import { useRoom } from '../overlays/useRoom';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    scroll: { flex: 1 },
    body: { width: '100%', maxWidth: 480, alignSelf: 'center', paddingHorizontal: 24, paddingTop: 8 },
  });

interface Props {
  header: ReactNode;
  children: ReactNode;
  bodyStyle?: StyleProp<ViewStyle>;
  /** Number of the visit, for a page that stays open. With each new number the page scrolls back to its top. */
  visit?: number;
  testID?: string;
}

/** A page with a form. It ends where the keyboard begins, and its body scrolls. */
export function FormPage({ header, children, bodyStyle, visit, testID }: Props) {
  const styles = useStyle(createStyles);
  const insets = useSafeAreaInsets();
  const { whole, floor, onLayout } = useRoom();
  const body = useRef<ScrollViewInstance>(null);
  useEffect(() => {
    if (visit) body.current?.scrollTo({ y: 0, animated: false });
  }, [visit]);
  // iPhones scroll to the edited field by themselves, as long as the keyboard lies over the page.
  const covered = AppConstants.isIos ? 0 : whole - floor;
  useEffect(() => {
    if (covered > 0) showFocused();
  }, [covered]);
  return (
    <View testID={testID} style={[styles.page, { paddingTop: insets.top, paddingBottom: covered }]} onLayout={onLayout}>
      {header}
      <ScrollView
        ref={body}
        automaticallyAdjustKeyboardInsets
        keyboardShouldPersistTaps="handled"
        style={styles.scroll}
        contentContainerStyle={[styles.body, { paddingBottom: (covered ? 0 : insets.bottom) + 24 }, bodyStyle]}
      >
        {children}
      </ScrollView>
    </View>
  );
}
