import type { ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { ListNotice } from '../lists/ListNotice';
import { listIds } from '../lists/testIds';
import { Text } from '../text/Text';
import { LoadingView } from './LoadingView';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, alignItems: 'center', paddingTop: 110 },
    place: { alignItems: 'center', justifyContent: 'center' },
    text: { padding: 12, fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.accentSub },
  });

/** Below this height a notice has no picture. */
const ROOM_FOR_PICTURE = 200;

/** What hooks tell of something that a service is asked for: `useAnswer`, `useLive` and all that are made with them. */
export interface Loads<T> {
  /** Absent until it is known. */
  data?: T;
  /** Why it isn't known, or may be old. */
  failure?: unknown;
  /** Asks again. */
  reload: () => void;
}

interface Props<T> {
  of: Loads<T>;
  /** What an empty list says, or a view of its own. Without it an empty list is drawn like any other. */
  empty?: string | ReactElement;
  /** What people read when the service has answered that it can't tell: most often the thing has gone. */
  refused?: string;
  /** In a card, in a sheet or between other things: how much room there is. Without it, a page is filled. */
  height?: number;
  /** What stands there while it loads, in place of the loading view. */
  waiting?: ReactElement;
  children: (data: NonNullable<T>) => ReactNode;
}

/**
 * What a service has told: until then that it loads, or that it couldn't, where a press tries again. Whatever is known
 * stays over later failures, but a list that was empty then says that it may be old: `OutdatedNote` does for others.
 */
export function Loaded<T>({ of: { data, failure, reload }, empty, refused, height, waiting, children }: Props<T>) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const place = height === undefined ? styles.page : [styles.place, { height }];
  const notice = (text: string) =>
    height !== undefined && height < ROOM_FOR_PICTURE ? (
      <Text style={styles.text}>{text}</Text>
    ) : (
      <ListNotice text={text} gap={20} />
    );
  const again = (text: string) => (
    <View style={place}>
      <TouchableOpacity testID={listIds.retry} onPress={reload}>
        {notice(text)}
      </TouchableOpacity>
    </View>
  );
  if (data !== undefined && data !== null) {
    if (empty === undefined || !Array.isArray(data) || data.length > 0) return children(data);
    // Something may have come since it was empty.
    if (failure) return again($st('list_outdated'));
    if (typeof empty !== 'string') return empty;
    return (
      <View testID={listIds.empty} style={place}>
        {notice(empty)}
      </View>
    );
  }
  if (!failure)
    return waiting ?? <LoadingView style={height !== undefined && { flex: 0, flexBasis: 'auto', height }} />;
  return again(refused && !isOutcomeUnknown(failure) ? refused : $st('touch_reload'));
}
