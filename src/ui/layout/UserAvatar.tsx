import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Icon } from '../icons/Icon';
import { RoundAvatar } from './RoundAvatar';

/** Name of the picture that the service gives to users without one. */
const NO_PICTURE = 'zorvik_app_default';

const styles = StyleSheet.create({ circle: { alignItems: 'center', justifyContent: 'center' } });

interface Props {
  url: string | undefined;
  size: number;
  /** Colours of the drawn picture, where those of the theme don't fit. */
  colors?: { line: string; ground: string };
}

/** The picture of a user, or a drawn person for users without one. */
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
