/*
 * Draws the two answers to a search for a newer version: one with release notes and a download
 * button, the other saying that the installed version is the latest. Both share one set of styles
 * and close through the callback they are given. Neither compares versions, as the caller has
 * already chosen between them.
 */
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { openURL } from '@/platform/openURL';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { IconCircle } from '@/ui/icons/IconCircle';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { Text } from '@/ui/text/Text';
import { versionIds } from './testIds';
import { downloadLink, releaseNotes, type VersionEntry } from './versionFile';

/**
 * The body may shrink below the height of its content, which leaves long notes to scroll between
 * the title and the buttons.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexShrink: 1, paddingHorizontal: 24, paddingBottom: AppConstants.bottomOffset },
    notes: { marginTop: 20, fontSize: 15, lineHeight: 22, color: theme.accent },
    latest: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: theme.accent },
    buttons: { marginTop: 24 },
  });

/** Tells that there is a newer version of the app: what it brings, and where to get it. */
export function UpdateDialog({ entry, onClose }: { entry: VersionEntry; onClose: () => void }) {
  const $st = useStr();
  const styles = useStyle(createStyles);
  const locale = useLocale();
  // Link and notes are chosen separately by language, each with its own fallbacks, so English
  // notes can stand beside a link for the app's language. Opening the link does not call
  // `onClose`, so the dialog is still there when the user comes back.
  const link = downloadLink(entry, locale);
  return (
    <View style={styles.body}>
      <SheetTitle title={$st('version_newer')} />
      <SheetScrollView fits>
        <IconCircle name="download" />
        <Text testID={versionIds.notes} style={styles.notes}>
          {releaseNotes(entry, locale)}
        </Text>
      </SheetScrollView>
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: $st('button_not_now'), onPress: onClose },
          { text: $st('button_download'), testID: versionIds.download, onPress: () => openURL(link) },
        ]}
      />
    </View>
  );
}

/**
 * Shown when the version file has nothing newer. It displays the version's name, while the
 * comparison before it used `AppConstants.version`.
 */
export function AppVersionUpdate({ onClose }: { onClose: () => void }) {
  const $st = useStr();
  const styles = useStyle(createStyles);
  return (
    <View testID={versionIds.latest} style={styles.body}>
      <SheetTitle title={$st('latest_version_desc')} />
      <Text style={styles.latest}>{$st('version_yours', { version: AppConstants.versionName })}</Text>
      <ButtonRow style={styles.buttons} buttons={[{ type: 'primary', text: $st('button_ok'), onPress: onClose }]} />
    </View>
  );
}
