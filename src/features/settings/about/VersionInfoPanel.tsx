/*
 * Shows the app's identifying facts as one selectable text, followed by a row for each service
 * state from `RuntimeStateManager`. The list is taken once and then kept, whereas the user id
 * above it comes from a hook and can change while the page is open. Without states, a notice takes
 * the place of the rows.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { AppConstants } from '@/core/constants/AppConstants';
import { getHostConfig } from '@/core/host/HostConfig';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { RunState, type RuntimeState, RuntimeStateManager } from '@/core/RuntimeStateManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { ListNotice } from '@/ui/lists/ListNotice';
import { Text } from '@/ui/text/Text';
import { SettingsPage } from '../parts/SettingsPage';
import { settingsIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    facts: { paddingHorizontal: 18, paddingVertical: 12, fontSize: 12, lineHeight: 18, color: theme.accentSub },
    row: { gap: 4, paddingHorizontal: 18, paddingVertical: 12 },
    head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    name: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '700' },
    small: { fontSize: 12, lineHeight: 18, color: theme.accentSub },
    none: { paddingTop: 80 },
    open: { color: theme.warning },
  });

/**
 * The state is shown by its name in the numeric enum `RunState`, or as the bare value if the enum
 * has no such entry. Every state but `DONE` gets the warning colour. A message of 0 or false is
 * still shown, since only undefined and the empty text are left out.
 */
function StateRow({ state: { name, state, message, updateTime } }: { state: RuntimeState }) {
  const styles = useStyle(createStyles);
  // The part of the second is added by hand and padded to three digits: an `updateTime` ending in
  // 045 leaves a remainder of 45, and without the padding the time would end in ".45", which reads
  // as 450 ms.
  const milliseconds = String(updateTime % 1000).padStart(3, '0');
  const time = `${useDateFormatter().hour_second(updateTime)}.${milliseconds}`;
  return (
    <View testID={settingsIds.service(name)} style={styles.row}>
      <View style={styles.head}>
        <Text style={styles.name}>{name}</Text>
        <Text style={styles.small}>{time}</Text>
        <Text style={[styles.small, state !== RunState.DONE && styles.open]}>
          {RunState[state as RunState] ?? String(state)}
        </Text>
      </View>
      {message !== undefined && message !== '' && (
        <Text selectable style={styles.small}>
          {String(message)}
        </Text>
      )}
    </View>
  );
}

/** Last state that each long-lived service has reported, as of the moment when the page opened. */
export default function VersionInfoPanel() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { userId = UNKNOWN_FIGURE } = useAccountInfo();
  // The initializer runs for the first render alone, so later renders keep the same list.
  const [states] = useState(() => RuntimeStateManager.shared.getStateList());
  const { version, versionName, channel, deviceId, commitId } = AppConstants;
  const facts = [
    `version:${versionName}(${version}) channel:${channel} host_version:${getHostConfig().version}`,
    `device_id:${deviceId}  commit_id:${commitId}`,
    `user_id:${userId}`,
  ];
  return (
    <SettingsPage title={$st('device_services')}>
      <Text selectable style={styles.facts}>
        {facts.join('\n')}
      </Text>
      {states.map((state) => (
        <View key={state.name}>
          <HairLineDivider />
          <StateRow state={state} />
        </View>
      ))}
      {states.length === 0 && <ListNotice text={$st('no_data')} style={styles.none} />}
    </SettingsPage>
  );
}
