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

/** Height in points below which a notice has no picture. */
const ROOM_FOR_PICTURE = 200;

/** State of data that a service is asked for, as told by `useAnswer`, `useLive` and all hooks made with them. */
export interface Loads<T> {
  /** The data; absent until it is known. */
  data?: T;
  /** Why the data isn't known, or may be old. */
  failure?: unknown;
  /** Asks the service again. */
  reload: () => void;
}

interface Props<T> {
  of: Loads<T>;
  /** Text or view for an empty list. Without it, an empty list is drawn like any other. */
  empty?: string | ReactElement;
  /** Text for a service that refused to send the data. Usually the thing that was asked for is gone. */
  refused?: string;
  /** Height of the place, for data in a card, in a sheet or between other parts. Without it, the data fills a page. */
  height?: number;
  /** View shown while the data loads, instead of the loading view. */
  waiting?: ReactElement;
  children: (data: NonNullable<T>) => ReactNode;
}

/**
 * Draws the data of a service. Until the data is there, a notice says that it is loading or couldn't be loaded, and
 * then a press tries again. Known data stays on the screen after later failures. An empty list then says that it may be
 * old; for other lists `OutdatedNote` does.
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
    // The list may no longer be empty.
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
