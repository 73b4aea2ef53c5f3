import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '@/core/theme/useTheme';

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { paddingHorizontal: 16, paddingBottom: 30 },
});

interface Props {
  /** False for content that scrolls by itself. */
  scroll?: boolean;
  pageBgColor?: 'white' | 'gray';
  style?: StyleProp<ViewStyle>;
  /** Style of the content that scrolls. */
  scrollViewStyle?: StyleProp<ViewStyle>;
  /** Stays at the top while the content scrolls. */
  header?: ReactNode;
  children: ReactNode;
}

/** The page around menus and settings. */
export function SettingsPageContainer({ scroll = true, pageBgColor = 'white', ...props }: Props) {
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  const backgroundColor = pageBgColor === 'white' ? theme.bg : theme.bgSub;
  return (
    <View style={[styles.page, { paddingTop: top, backgroundColor }, props.style]}>
      {props.header}
      {scroll ? (
        <ScrollView contentContainerStyle={[styles.content, props.scrollViewStyle]}>{props.children}</ScrollView>
      ) : (
        props.children
      )}
    </View>
  );
}
