import { type RefObject, useEffect, useState } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { installedApp, type Messenger } from '@/platform/messengers';
import { PButton } from '@/ui/buttons/PButton';
import { sharingIds } from '../testIds';
import { useShareActions } from '../useShareActions';

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, paddingHorizontal: 16, paddingTop: 8 },
  action: { flexGrow: 1, flexBasis: '40%' },
});

interface Props {
  /** Shows the picture. */
  view: RefObject<ViewInstance | null>;
  /** Of the picture, as a file. */
  name: string;
  /** The picture says all that it should. */
  isReady: boolean;
  hasLink: boolean;
  /** Absent until it is known. */
  link: string | undefined;
}

/** The messengers that a picture can go straight to. */
function useMessengers(): readonly Messenger[] {
  const [messengers, setMessengers] = useState<readonly Messenger[]>([]);
  useEffect(() => {
    installedApp().then(setMessengers, () => {});
  }, []);
  return messengers;
}

/** The ways for a picture and its link out of the app. */
export function ShareActions({ view, name, isReady, hasLink, link }: Props) {
  const $st = useStr();
  const { bottom } = useSafeAreaInsets();
  const { isBusy, save, send, sendTo, sendLink } = useShareActions(view, name);
  const messengers = useMessengers();
  const isHeld = !isReady || isBusy;
  return (
    <View style={[styles.actions, { paddingBottom: bottom + 16 }]}>
      {hasLink && (
        <PButton
          testID={sharingIds.link}
          type="cancelV2"
          text={$st('order_share_sheet_url_tips')}
          leftImage="link"
          disabled={!link || isBusy}
          style={styles.action}
          onPress={() => link && sendLink(link)}
        />
      )}
      <PButton
        testID={sharingIds.save}
        type={send ? 'cancelV2' : 'primary'}
        text={$st('share_target_save_image')}
        leftImage="download"
        disabled={isHeld}
        style={styles.action}
        onPress={save}
      />
      {messengers.map((messenger) => (
        <PButton
          key={messenger}
          testID={sharingIds.messenger(messenger)}
          type="cancelV2"
          text={messenger}
          disabled={isHeld}
          style={styles.action}
          onPress={() => sendTo(messenger)}
        />
      ))}
      {send && (
        <PButton
          type="primary"
          testID={sharingIds.send}
          text={$st('order_share_sheet_image_tips')}
          leftImage="share"
          disabled={isHeld}
          style={styles.action}
          onPress={send}
        />
      )}
    </View>
  );
}
