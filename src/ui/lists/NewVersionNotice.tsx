import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigationRef } from '@/core/navigation/navigate';
import { linkTo } from '@/core/navigation/outsideRoutes';
import { MainRouterName } from '@/core/navigation/routes';
import { askForNewVersion, newVersion } from '@/core/newVersion';
import { reloadApp } from '@/platform/reload';
import { LabelButton } from '../buttons/LabelButton';
import { useOneAttempt } from '../useOneAttempt';
import { ListNotice } from './ListNotice';
import { listIds } from './testIds';

const styles = StyleSheet.create({ place: { alignItems: 'center', gap: 20 } });

/**
 * Loads the new version, and opens the current page in it. First checks that the server answers: otherwise the
 * browser's own error page would replace the app. Without an answer the notice gives way to a retry.
 */
async function reloadPage(): Promise<void> {
  await askForNewVersion();
  if (!newVersion.value) return;
  const top = navigationRef.getRootState()?.routes.at(-1);
  const page = top?.name === MainRouterName.main ? top.state?.routes[top.state.index ?? 0] : top;
  reloadApp(page && linkTo(page.name, page.params));
}

/** Notice for a part of the app that is gone from the server since a new version came out. */
export function NewVersionNotice({ style }: { style?: StyleProp<ViewStyle> }) {
  const $st = useStr();
  const [isBusy, run] = useOneAttempt();
  return (
    <View style={[styles.place, style]}>
      <ListNotice text={$st('new_version')} gap={20} />
      <LabelButton
        type="primary"
        text={$st('new_version_reload')}
        testID={listIds.reload}
        loading={isBusy}
        onPress={() => run(reloadPage)}
      />
    </View>
  );
}
