import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { SettingsPageContainer } from './SettingsPageContainer';

const styles = StyleSheet.create({ content: { paddingHorizontal: 0 } });

interface Props {
  title: string;
  /** Gives the page a gray background, for rows that stand in cards. */
  isGray?: boolean;
  children: ReactNode;
}

/** Page of settings, with rows from edge to edge below the title. */
export const SettingsPage = ({ title, isGray = false, children }: Props) => (
  <SettingsPageContainer
    pageBgColor={isGray ? 'gray' : 'white'}
    header={<NavigationHeader title={title} />}
    scrollViewStyle={styles.content}
  >
    {children}
  </SettingsPageContainer>
);
