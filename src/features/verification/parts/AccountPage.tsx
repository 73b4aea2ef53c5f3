import type { ReactNode } from 'react';
import { View } from 'react-native';
import { NavigationBackView } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { useAccountPageStyles } from './useAccountPageStyles';

interface Props {
  title: string;
  headerRight?: ReactNode;
  /** Called instead of going back one page. */
  onBack?: () => void;
  children: ReactNode;
}

/** Frame of the pages for signing in: a back button, a large title and a form. */
export function AccountPage({ title, headerRight, onBack, children }: Props) {
  const styles = useAccountPageStyles();
  const header = (
    <View style={styles.actionBar}>
      <NavigationBackView onPress={onBack} />
      {headerRight}
    </View>
  );
  return (
    <FormPage header={header}>
      <CenterTitleText isReadFirst text={title} />
      {children}
    </FormPage>
  );
}
