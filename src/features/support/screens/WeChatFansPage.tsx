/*
 * Shows a QR code from an address that is loaded first, and saves the card around it as a picture.
 * Two things can fail in turn, the address and the image behind it, and both end in the same
 * failure view with one way to try again. The button for saving stays disabled until the image has
 * loaded, so that no empty card is saved.
 */
import { useRef, useState } from 'react';
import { Image, ScrollView, StyleSheet, useWindowDimensions, View, type ViewInstance } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { savePicture, takePicture } from '@/platform/viewPicture';
import { PButton } from '@/ui/buttons/PButton';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Loaded } from '@/ui/loading/Loaded';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { useContractImage } from '../contact/useContractImage';
import { supportIds } from '../testIds';

const styles = StyleSheet.create({
  content: { padding: 24, paddingTop: 40, gap: 24 },
  /** Card around the QR code. It is light in the dark theme, too, since cameras need that. */
  card: { alignItems: 'center', gap: 16, padding: 24, borderRadius: 16, backgroundColor: '#FFFFFF' },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '#292C33' },
});

/** Page with a QR code that leads to our account in WeChat. The user can save it. */
export default function WeChatFansPage() {
  const $st = useStr();
  // The code takes half of the window's width: 195 points of 390. It follows rotation.
  const side = useWindowDimensions().width / 2;
  // The view that is captured. Its `collapsable={false}` matters on Android, where a view that
  // serves just for layout may otherwise have no native counterpart to capture.
  const card = useRef<ViewInstance>(null);
  const [isSaving, attempt] = useOneAttempt();
  const address = useContractImage();
  /** Whether the picture at the current address has loaded. */
  const [picture, setPicture] = useState<'there' | 'missing'>();
  // A failed image counts as missing data, so `Loaded` gets a failure although the address itself
  // is known.
  const isMissing = picture === 'missing';
  // The state must be cleared along with the new request. If it stayed 'missing', the data would
  // remain undefined, no image would be mounted, and so no `onLoad` could ever end the failure.
  const reload = () => {
    setPicture(undefined);
    address.reload();
  };
  // Tells two failures apart: a false result leads to the hint about permission, while an error
  // thrown by either step is caught at the button and gives a general message.
  const save = async () => {
    // The ref is null while the card isn't mounted, and then nothing is saved.
    if (!card.current) return;
    const isSaved = await savePicture(await takePicture(card.current), 'wechat');
    toast($st(isSaved ? 'share_save_image_successfully' : 'permission_tips_share_storage'));
  };
  return (
    <TitledPage title={$st('wechat_title')}>
      <Loaded of={{ data: isMissing ? undefined : address.data, failure: address.failure ?? isMissing, reload }}>
        {(uri) => (
          <ScrollView contentContainerStyle={styles.content}>
            <View ref={card} collapsable={false} style={styles.card}>
              <Image
                source={{ uri }}
                aria-label={$st('wechat_code')}
                testID={supportIds.code}
                style={{ width: side, height: side }}
                onLoad={() => setPicture('there')}
                onError={() => setPicture('missing')}
              />
              <Text style={styles.text}>{$st('wechat_fans_download_qr_code_desc')}</Text>
            </View>
            <PButton
              block
              type="primary"
              text={$st('wechat_fans_download_qr_code')}
              testID={supportIds.saveCode}
              disabled={picture !== 'there'}
              loading={isSaving}
              onPress={() => attempt(() => save().catch(() => toast($st('toast_share_failed'))))}
            />
          </ScrollView>
        )}
      </Loaded>
    </TitledPage>
  );
}
