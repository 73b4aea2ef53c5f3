import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Icon, type IconName } from './Icon';

const styles = StyleSheet.create({
  circle: { alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
});

interface Props {
  name: IconName;
  size?: number;
  iconSize?: number;
}

/** An icon on a round background in the brand's colour: large above a title, small in rows beside icons of coins. */
export function IconCircle({ name, size = 72, iconSize = 32 }: Props) {
  const { primary, primarySub } = useTheme();
  return (
    <View style={[styles.circle, { width: size, height: size, borderRadius: size / 2, backgroundColor: primarySub }]}>
      <Icon name={name} size={iconSize} color={primary} />
    </View>
  );
}
