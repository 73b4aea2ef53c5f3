/*
 * Gives the platform's Switch the theme's colours; the caller's props are spread last and can
 * replace them.
 */
import { Switch, type SwitchProps } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';

/** The app's switch. */
export function ZorvikSwitch(props: SwitchProps) {
  const theme = useTheme();
  return (
    <Switch
      thumbColor="#FFFFFF"
      trackColor={{ true: theme.colorPrimary, false: theme.isLight ? '#D4D4D6' : '#393C43' }}
      ios_backgroundColor={theme.c_DBDEE6_393C43}
      {...props}
    />
  );
}
