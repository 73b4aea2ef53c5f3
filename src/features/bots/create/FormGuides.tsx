/*
 * Draws up to two header buttons, one for a video and one for a tutorial page, each only if the
 * form names it. The tutorial button carries a red dot until its first press. The dot's state is
 * read from local storage after mount and written on the press, so it stays away on later visits.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { openWebPage } from '@/core/navigation/openWebPage';
import { MainRouterName } from '@/core/navigation/routes';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import type { BotForm } from '../BotKind';
import { createBotIds } from './testIds';

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  button: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center' },
  dot: { position: 'absolute', top: -3, right: -4, width: 7, height: 7, borderRadius: 4 },
});

/** Whether a tutorial, which several forms can share, has a red dot: the user hasn't opened it yet. */
function useRedDot(tutorial = ''): [isNew: boolean, hide: () => void] {
  // Ends with the tutorial's key, so forms with the same tutorial share one stored dot.
  const key = LocalStorageKey.TRADE_TUTORIAL_RED_DOT + tutorial;
  // Starts as false so that no dot flashes up on an opened tutorial while the storage is being
  // read.
  const [isNew, setNew] = useState(false);
  useEffect(() => {
    // The fallback 'true' makes a tutorial without a stored entry count as new. Values are stored
    // as strings, hence the comparison.
    const reading = LocalStorageManager.get(key, 'true').subscribe((stored) => setNew(stored === 'true'));
    // Keeps a late answer for an old key from setting the dot of the next tutorial.
    return () => reading.unsubscribe();
  }, [key]);
  const hide = () => {
    setNew(false);
    void LocalStorageManager.set(key, 'false');
  };
  return [isNew, hide];
}

/** Buttons for the explanations of a kind of bot: a video, and a page to read. */
export function FormGuides({ form: { tutorial, video } }: { form: BotForm }) {
  const theme = useTheme();
  const $st = useStr();
  // Runs even without a tutorial, as hooks can't be conditional; the dot then has no button to
  // appear on.
  const [isNew, hideDot] = useRedDot(tutorial);
  const read = () => {
    hideDot();
    // The translation of this key is itself the path of the page, so each language can lead to its
    // own.
    if (tutorial) openWebPage(webPage($st(tutorial)));
  };
  return (
    <View style={styles.row}>
      {video && (
        <TouchableOpacity
          testID={createBotIds.video}
          accessibilityLabel={$st('create_bot_video')}
          style={styles.button}
          onPress={() => navigate(MainRouterName.YoutubePlayer, { id: video })}
        >
          <Icon name="play" size={20} />
        </TouchableOpacity>
      )}
      {tutorial && (
        <TouchableOpacity
          testID={createBotIds.tutorial}
          accessibilityLabel={$st('create_bot_tutorial')}
          style={styles.button}
          onPress={read}
        >
          <View>
            <Icon name="book" size={20} />
            {isNew && <View style={[styles.dot, { backgroundColor: theme.red }]} />}
          </View>
        </TouchableOpacity>
      )}
    </View>
  );
}
