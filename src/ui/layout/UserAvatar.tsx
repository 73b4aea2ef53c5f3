import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Icon } from '../icons/Icon';
import { RoundAvatar } from './RoundAvatar';

/** The service's own picture for people who have none. */
const NO_PICTURE = 'zorvik_app_default';

const styles = StyleSheet.create({ circle: { alignItems: 'center', justifyContent: 'center' } });

interface Props {
  url: string | undefined;
  size: number;
  /** Of the drawn one, where the theme has no say. */
  colors?: { line: string; ground: string };
}

/** The picture of a user, or a drawn one. */
export function UserAvatar({ url, size, colors }: Props) {
  const theme = useTheme();
  const [missing, setMissing] = useState('');
  if (url && url !== missing && !url.includes(NO_PICTURE)) {
    return <RoundAvatar size={size} source={{ uri: url }} onError={() => setMissing(url)} />;
  }
  return (
    <View
      style={[
        styles.circle,
        { width: size, height: size, borderRadius: size / 2, backgroundColor: colors?.ground ?? theme.primarySub },
      ]}
    >
      <Icon name="user" size={size * 0.65} color={colors?.line ?? theme.primary} />
    </View>
  );
}
