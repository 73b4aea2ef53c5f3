import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Live } from '@/lib/common/follow';
import { Notes } from '../text/Notes';
import { listIds } from './testIds';

interface Props {
  of: Pick<Live<readonly unknown[]>, 'data' | 'failure'>;
  style?: StyleProp<ViewStyle>;
}

/** Above the rows of a list whose last reading has failed: people would order again what doesn't stand there yet. */
export function OutdatedNote({ of: { data, failure }, style }: Props) {
  const $st = useStr();
  if (!failure || !data?.length) return null;
  return (
    <View style={style}>
      <Notes testID={listIds.outdated} lines={[$st('list_outdated')]} />
    </View>
  );
}
