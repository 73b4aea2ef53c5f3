/*
 * Draws the buttons under the pictures, while `useShareActions` does the work of saving and
 * sending. Which buttons there are depends on the data (`hasLink`), on the messengers found on the
 * phone and on whether the hook offers `send`. Buttons for the picture wait until it is complete,
 * and all of them are disabled while an action runs.
 */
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
  /** View with the picture. */
  view: RefObject<ViewInstance | null>;
  /** Name of the picture's file. */
  name: string;
  orderId?: string;
  /** The picture is complete. */
  isReady: boolean;
  /**
   * Decides whether the link's button is there at all. It is separate from `link`, so that the
   * button can stand there disabled while the link is still being found, without the others moving
   * later.
   */
  hasLink: boolean;
  /** The link; absent until it is known. */
  link: string | undefined;
}

/** Messengers on the phone to which a picture can be sent directly. */
function useMessengers(): readonly Messenger[] {
  const [messengers, setMessengers] = useState<readonly Messenger[]>([]);
  // Asked once, on mounting. If the question fails, the list stays empty: the messengers' buttons
  // are missing, but the others work as usual.
  useEffect(() => {
    installedApp().then(setMessengers, () => {});
  }, []);
  return messengers;
}

/** Buttons that save or send the picture and its link. */
export function ShareActions({ view, name, orderId, isReady, hasLink, link }: Props) {
  const $st = useStr();
  const { bottom } = useSafeAreaInsets();
  // `send` can be absent. Its button is left out then, and saving takes over the look of the main
  // button.
  const { isBusy, save, send, sendTo, sendLink } = useShareActions(view, name, orderId);
  const messengers = useMessengers();
  // Holds only the buttons that need the picture. The link's button checks `link` and `isBusy` by
  // itself, since a link can be sent before the picture is complete.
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
