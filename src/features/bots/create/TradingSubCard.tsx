import { StyleSheet, View } from 'react-native';
import type { IconName } from '@/ui/icons/Icon';
import { WayRow } from '@/ui/rows/WayRow';

const styles = StyleSheet.create({ place: { marginTop: 12 } });

interface Props<T extends string> {
  /** The mode that the card stands for. */
  key_type: T;
  icon: IconName;
  title: string;
  desc: string;
  onPress: (key_type: T) => void;
}

/** One of the modes in which a bot can be built, chosen before its parameters. */
export const TradingSubCard = <T extends string>({ key_type, icon, title, desc, onPress }: Props<T>) => (
  <View style={styles.place}>
    <WayRow
      isCard
      testID={`bot-mode-${key_type}`}
      icon={icon}
      title={title}
      text={desc}
      onPress={() => onPress(key_type)}
    />
  </View>
);
