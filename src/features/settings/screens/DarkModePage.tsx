/*
 * Lets the user tie the theme to the system's or choose light or dark by hand. The stored flag is
 * read after mounting and drives both the switch and the manual choice, which shows only once the
 * flag is known to be false. The chosen theme isn't copied into state: the marked row comes from
 * useTheme and so follows each change.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { followSystemTheme, setTheme } from '@/core/theme/themeSlice';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { ThemeName } from '@/core/theme/ZorvikTheme';
import { Text } from '@/ui/text/Text';
import { ChoiceRows } from '../parts/ChoiceRows';
import { SettingsPage } from '../parts/SettingsPage';
import { SwitchRow } from '../parts/SwitchRow';
import { settingsIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginHorizontal: 18, marginBottom: 16, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    title: { marginHorizontal: 18, marginTop: 12, fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

/** Page for the app's colours: light, dark, or always the same as the phone's. */
export default function DarkModePage() {
  const $st = useStr();
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // Undefined until storage answers. SwitchRow is disabled during that time, and the manual rows
  // stay hidden because they need false and not merely a falsy value.
  const [follows, setFollows] = useState<boolean>();
  useEffect(() => {
    const reading = LocalStorageManager.getThemeFollowSystem().subscribe(setFollows);
    // Ends the reading if the page closes before storage answers.
    return () => reading.unsubscribe();
  }, []);
  // The keys are theme names, so a row can be compared with theme.name, and a pressed key can go
  // straight to setTheme.
  const items = [
    { key: ThemeName.light, title: $st('light_mode') },
    { key: ThemeName.dark, title: $st('setting_item_night_mode') },
  ];
  return (
    <SettingsPage title={$st('setting_item_night_mode')}>
      <SwitchRow
        title={$st('setting_theme_follow_system')}
        value={follows}
        testID={settingsIds.followSystem}
        onChange={(follow) => {
          // Updates the switch and the manual rows at once, without waiting for storage to report
          // the new value.
          setFollows(follow);
          followSystemTheme(follow);
        }}
      />
      <Text style={styles.text}>{$st('setting_theme_follow_system_desc')}</Text>
      {follows === false && (
        <>
          <Text role="heading" style={styles.title}>
            {$st('manual_choose')}
          </Text>
          <ChoiceRows<ThemeName> items={items} chosen={theme.name} onChoose={setTheme} />
        </>
      )}
    </SettingsPage>
  );
}
