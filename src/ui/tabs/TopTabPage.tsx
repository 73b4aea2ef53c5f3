import { useNavigationState } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { outOfReach } from './outOfReach';

const styles = StyleSheet.create({ page: { flex: 1 } });

interface Props {
  route: { key: string };
  children: ReactNode;
}

/** The frame of each page in the app's top-tab navigators: `screenLayout={(page) => <TopTabPage {...page} />}`. */
export function TopTabPage({ route, children }: Props) {
  const isCurrent = useNavigationState(({ routes, index }) => routes[index]?.key === route.key);
  return (
    <View style={styles.page} {...(isCurrent ? {} : outOfReach)}>
      {children}
    </View>
  );
}
