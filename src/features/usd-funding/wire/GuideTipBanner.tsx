/*
 * Shows a closable tip whose text, button and display rules come from the app config, and
 * remembers in local storage that it was closed. The guide's id serves as the storage key, so the
 * mark belongs to one guide. Nothing is drawn until the stored mark has been read, which keeps a
 * closed tip from flashing up.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppConfig } from '@/core/config/configFiles';
import { useDisplayRulesMatcher } from '@/core/config/displayRules';
import { useStr } from '@/core/i18n/useTranslators';
import { openAppRoute, readAppRoute } from '@/core/navigation/openAppRoute';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { wireIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    banner: {
      padding: 14,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      borderRadius: 12,
      backgroundColor: theme.primarySub,
    },
    texts: { flex: 1, gap: 4 },
    title: { fontSize: 13, lineHeight: 18, color: theme.accent },
    action: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: theme.primary },
  });

/**
 * Only this exact string counts as closed; whatever else the read returns means open.
 */
const CLOSED = '{}';

/** Whether the user has closed the guide with this name; undefined until that is known. */
function useClosed(name: string): [isClosed: boolean | undefined, close: () => void] {
  // The name is kept beside the flag because, after a change of name, the state still holds the
  // answer for the old one until the new read arrives.
  const [closed, setClosed] = useState<{ name: string; isClosed: boolean }>();
  useEffect(() => {
    const reading = LocalStorageManager.get(name).subscribe({
      next: (stored) => setClosed({ name, isClosed: stored === CLOSED }),
      // If storage can't be read, the guide counts as open, so a failure shows the tip again
      // instead of hiding it for good.
      error: () => setClosed({ name, isClosed: false }),
    });
    // Stops a late answer for an earlier name from overwriting the state of the current one.
    return () => reading.unsubscribe();
  }, [name]);
  // The state is set before the write, so the banner goes at once without waiting for storage.
  const close = () => {
    setClosed({ name, isClosed: true });
    void LocalStorageManager.set(name, CLOSED);
  };
  // After a switch from guide "a" to guide "b" this gives undefined, not the flag of "a", until
  // "b" has been read.
  return [closed?.name === name ? closed.isClosed : undefined, close];
}

/**
 * Banner that explains wires in the operators' words. Usually there is none. Once closed, it only comes back under a
 * new name.
 */
export function GuideTipBanner() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const matches = useDisplayRulesMatcher();
  const guide = useAppConfig(({ appGuide }) => appGuide?.wireDepTip);
  // Hooks have to run on every render, so this stands before the early return even when no guide
  // is configured.
  const [isClosed, close] = useClosed(guide?.id ?? '');
  // Comparing with false also holds the banner back while isClosed is undefined.
  if (!guide?.enabled || !guide.tip || isClosed !== false || !matches(guide.displayRules)) return null;
  // The button needs both a text and a route that could be read; otherwise the tip stands alone.
  const route = readAppRoute(guide.route);
  return (
    <View testID={wireIds.guide} style={styles.banner}>
      <Icon name="book" size={28} color={theme.primary} />
      <View style={styles.texts}>
        <Text style={styles.title}>{guide.tip}</Text>
        {guide.btnText && route && (
          <TouchableOpacity hitSlop={10} onPress={() => openAppRoute(route)}>
            <Text style={styles.action}>{guide.btnText}</Text>
          </TouchableOpacity>
        )}
      </View>
      <TouchableOpacity testID={wireIds.closeGuide} accessibilityLabel={$st('close_page')} hitSlop={12} onPress={close}>
        <Icon name="close" size={16} color={theme.accentSub} />
      </TouchableOpacity>
    </View>
  );
}
