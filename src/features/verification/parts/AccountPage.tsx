import type { ReactNode } from 'react';
import { View } from 'react-native';
import { NavigationBackView } from '@/ui/headers/NavigationHeader';
import { FormPage } from '@/ui/layout/FormPage';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { useAccountPageStyles } from './useAccountPageStyles';

interface Props {
  title: string;
  headerRight?: ReactNode;
  children: ReactNode;
}

/** A page around signing in: the way back, a large title, a form. */
export function AccountPage({ title, headerRight, children }: Props) {
  const styles = useAccountPageStyles();
  const header = (
    <View style={styles.actionBar}>
      <NavigationBackView />
      {headerRight}
    </View>
  );
  return (
    <FormPage header={header}>
      <CenterTitleText text={title} />
      {children}
    </FormPage>
  );
}
