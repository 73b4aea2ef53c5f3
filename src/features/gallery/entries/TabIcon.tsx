/*
 * Shows the tab pictures in two rows, one unfocused in the secondary colour and one focused in the
 * primary. In the second row Chosen wraps each icon and calls play on it at a press. Its focused
 * prop stays true, so the movement is asked for by the handle and not by a change of focus.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { TabIcon, type TabIconHandle, type TabIconName } from '@/ui/icons/TabIcon';
import type { GalleryEntry } from '../entry';

const styles = StyleSheet.create({ row: { flexDirection: 'row', justifyContent: 'space-around' } });

/**
 * Both rows use the name as React key, so a name may stand here only once.
 */
const names: TabIconName[] = ['zorvik', 'market', 'trade', 'swap', 'account'];

/**
 * A component for each icon, because every icon needs a ref of its own and a hook may not be
 * called in the map callback.
 */
function Chosen({ name }: { name: TabIconName }) {
  const handle = useRef<TabIconHandle>(null);
  return (
    <TouchableOpacity accessibilityLabel={name} hitSlop={10} onPress={() => handle.current?.play()}>
      <TabIcon ref={handle} focused name={name} color={useTheme().primary} />
    </TouchableOpacity>
  );
}

export const entry: GalleryEntry = {
  name: 'TabIcon',
  from: '@/ui/icons/TabIcon',
  use: 'The pictures of the app’s tabs. That of a tab moves once when it is chosen.',
  states: [
    {
      title: 'other tabs',
      render: () => {
        const { secondary } = useTheme();
        return (
          <View style={styles.row}>
            {names.map((name) => (
              <TabIcon key={name} name={name} focused={false} color={secondary} />
            ))}
          </View>
        );
      },
    },
    {
      title: 'chosen, moves when pressed',
      render: () => (
        <View style={styles.row}>
          {names.map((name) => (
            <Chosen key={name} name={name} />
          ))}
        </View>
      ),
    },
  ],
};
