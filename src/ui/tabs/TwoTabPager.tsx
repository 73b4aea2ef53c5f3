/*
 * Puts pages into an `IndicatorViewPager` and connects the pager to a `TwoTabHeader`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { IndicatorViewPager, usePager } from './IndicatorViewPager';
import { type TabData, TwoTabHeader } from './TwoTabHeader';

const styles = StyleSheet.create({ page: { flex: 1 } });

/**
 * Takes the current index from the pager and sends presses back to it. Without a pager, index 0 is
 * current and presses do nothing.
 */
function Header({ data }: { data: readonly TabData[] }) {
  const pager = usePager();
  return <TwoTabHeader data={data} defaultIndex={pager?.index ?? 0} setPage={(index) => pager?.setPage(index)} />;
}

interface Props {
  /**
   * Each `index` has to equal the entry's place in the array: the header passes it to `setPage`,
   * while the pages are laid out in array order.
   */
  data: readonly (TabData & { children: ReactNode })[];
  initPosition?: number;
  onPageSelected?: (position: number) => void;
}

/** Two pages below a `TwoTabHeader`. The user can swipe between them. */
export function TwoTabPager({ data, initPosition = 0, onPageSelected }: Props) {
  return (
    <IndicatorViewPager
      initialPage={initPosition}
      indicator={<Header data={data} />}
      onPageSelected={({ position }) => onPageSelected?.(position)}
    >
      {data.map(({ index, children }) => (
        <View key={index} style={styles.page}>
          {children}
        </View>
      ))}
    </IndicatorViewPager>
  );
}
