import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { SettingsPageContainer } from './SettingsPageContainer';

const styles = StyleSheet.create({ content: { paddingHorizontal: 0 } });

interface Props {
  title: string;
  /** Behind cards. */
  isGray?: boolean;
  children: ReactNode;
}

/** Rows from edge to edge below their title. */
export const SettingsPage = ({ title, isGray = false, children }: Props) => (
  <SettingsPageContainer
    pageBgColor={isGray ? 'gray' : 'white'}
    header={<NavigationHeader title={title} />}
    scrollViewStyle={styles.content}
  >
    {children}
  </SettingsPageContainer>
);
