import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Live } from '@/lib/common/follow';
import { Notes } from '../text/Notes';
import { listIds } from './testIds';

interface Props {
  of: Pick<Live<readonly unknown[]>, 'data' | 'failure'>;
  style?: StyleProp<ViewStyle>;
}

/**
 * Warning above a list that couldn't be read again: a user who doesn't see their new order there might place it twice.
 */
export function OutdatedNote({ of: { data, failure }, style }: Props) {
  const $st = useStr();
  if (!failure || !data?.length) return null;
  return (
    <View style={style}>
      <Notes testID={listIds.outdated} lines={[$st('list_outdated')]} />
    </View>
  );
}
