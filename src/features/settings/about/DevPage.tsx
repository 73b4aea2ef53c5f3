/*
 * Lists facts about the app, the account and the device, one row each, where a press copies the
 * whole value. Constants, the host configuration and the states in `RuntimeStateManager` are read
 * while rendering; the mcc comes later and fills its row with another render. Below the list are a
 * way to the page of service states, the switch and the send button for the log and, if the beta
 * variable is set, a way to the developer pages.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { AppConstants } from '@/core/constants/AppConstants';
import { getHostConfig } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import { Log } from '@/core/log/Log';
import { isLogOn, turnLog } from '@/core/log/logSwitch';
import { navigate } from '@/core/navigation/navigate';
import { RuntimeStateManager } from '@/core/RuntimeStateManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { readMcc } from '@/platform/carrier';
import { copyText } from '@/platform/clipboard';
import { PButton } from '@/ui/buttons/PButton';
import { ZorvikSwitch } from '@/ui/choices/ZorvikSwitch';
import { toast, toastError } from '@/ui/overlays/toast';
import { MenuRow } from '@/ui/rows/MenuRow';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { ExplainedRow } from '../parts/ExplainedRow';
import { SettingsPage } from '../parts/SettingsPage';
import { settingsIds } from '../testIds';
import { firebaseIdOf } from './firebaseId';

/**
 * Texts from this length on are shortened: 29 characters stay whole, while 40 become the first 20,
 * three dots and the last 10, so 33 on screen.
 */
const LONGEST = 30;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    log: { gap: 12, padding: 16 },
    // Small enough for a shortened text: a second cut would hide its end.
    fact: { flexShrink: 1, fontSize: 13, lineHeight: 21, textAlign: 'right', color: theme.accentSub },
  });

/** Cuts the middle out of a long text. A press on the row copies the whole text. */
export const shortened = (text: string): string =>
  text.length < LONGEST ? text : `${text.slice(0, 20)}...${text.slice(-10)}`;

/**
 * Row for one fact. The label is shown untranslated and is also used for the test id and the
 * toast. A missing value arrives here already replaced by `UNKNOWN_FIGURE`, so a press then copies
 * that placeholder.
 */
function Fact({ label, text }: { label: string; text: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const copy = async () => {
    if (await copyText(text)) toast($st('device_copied', { label }));
  };
  return (
    <MenuRow
      title={label}
      rightView={<Text style={styles.fact}>{shortened(text)}</Text>}
      testID={settingsIds.deviceFact(label)}
      onPress={() => void copy()}
    />
  );
}

function LogSettings() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Shown as on until `isLogOn` reports the real value.
  const [isOn, setOn] = useState(true);
  const [isSending, attempt] = useOneAttempt();
  useEffect(() => {
    // Unsubscribing on unmount keeps a late answer from setting the state of a component that is
    // gone.
    const reading = isLogOn(setOn);
    return () => reading.unsubscribe();
  }, []);
  const turn = (on: boolean) => {
    setOn(on);
    turnLog(on);
  };
  return (
    <View style={styles.log}>
      <ExplainedRow
        title={$st('device_log')}
        text={$st('device_log_text')}
        end={
          <ZorvikSwitch
            accessibilityLabel={$st('device_log')}
            testID={settingsIds.log}
            value={isOn}
            onValueChange={turn}
          />
        }
      />
      <PButton
        block
        type="primary"
        text={$st('device_log_send')}
        testID={settingsIds.sendLog}
        loading={isSending}
        onPress={() => attempt(() => Log.send().catch(toastError))}
      />
    </View>
  );
}

/** Page with the facts that support asks for when something is wrong with the app. */
export default function DevPage() {
  const $st = useStr();
  const { userId } = useAccountInfo();
  const { version, versionName, channel, deviceId, commitId, isIos, pkg } = AppConstants;
  const states = RuntimeStateManager.shared.getStateList();
  const firebaseId = firebaseIdOf(states);
  const [mcc, setMcc] = useState<string>();
  // `void` makes the effect return undefined, since React would take a returned promise for a
  // cleanup function.
  useEffect(() => void readMcc().then(setMcc), []);
  // A value can be undefined, as the mcc is before it has been read; the rows then show
  // `UNKNOWN_FIGURE`. The Firebase row is left out altogether while there is no id. Labels serve
  // as React keys, so they must differ, the names of the states included.
  const facts = [
    ['version', `${versionName} (${version})`],
    ['mcc', mcc],
    ['channel', channel],
    ['host_version', String(getHostConfig().version)],
    ['device_id', deviceId],
    ['commit_id', commitId],
    ['user_id', userId],
    ['platform', isIos ? pkg.slice(4) : 'android'],
    ...(firebaseId ? [['firebase_id', firebaseId]] : []),
    ...states.map(({ name, message }) => [name, message && String(message)]),
  ] as [label: string, text: string | undefined][];
  return (
    <SettingsPage isGray title={$st('device_title')}>
      {facts.map(([label, text]) => (
        <Fact key={label} label={label} text={text || UNKNOWN_FIGURE} />
      ))}
      <MenuRow title={$st('device_services')} testID={settingsIds.services} onPress={() => navigate('VersionInfo')} />
      <LogSettings />
      {process.env.EXPO_PUBLIC_USE_BETA === '1' && (
        <MenuRow
          title={$st('device_developer_pages')}
          testID={settingsIds.developerPages}
          onPress={() => navigate('DeveloperPages')}
        />
      )}
    </SettingsPage>
  );
}
