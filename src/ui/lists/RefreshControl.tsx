import { type RefreshControlProps, RefreshControl as RuntimeRefreshControl } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';

/** Reloads a list that the user pulls down at its top: `refreshControl={<RefreshControl refreshing onRefresh />}`. */
export function RefreshControl(props: RefreshControlProps) {
  const theme = useTheme();
  return (
    <RuntimeRefreshControl
      tintColor={theme.primary}
      colors={[theme.primary]}
      progressBackgroundColor={theme.dialog}
      {...props}
    />
  );
}
