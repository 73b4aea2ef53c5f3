import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { NavigationHeader } from '../headers/NavigationHeader';

const createStyles = (theme: Theme) => StyleSheet.create({ page: { flex: 1, backgroundColor: theme.bgSub } });

interface Props {
  /** Title of the page; absent while it isn't known. */
  title: string | undefined;
  /** Part to the right of the title. */
  rightComponent?: ReactNode;
  children: ReactNode;
}

/** A page with a title, and cards or records below it. */
export function TitledPage({ title, rightComponent, children }: Props) {
  const styles = useStyle(createStyles);
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavigationHeader title={title} rightComponent={rightComponent} />
      {children}
    </View>
  );
}
