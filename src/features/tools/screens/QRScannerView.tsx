/*
 * Reads a code and gives its text to the caller of the page. The camera, a chosen picture and the
 * typed text all end in the same `answer`, which accepts one text, calls `onResult` and then
 * closes the page. The camera is assumed to be there until it reports otherwise, and then the
 * typed form takes its place.
 */
import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { QrCamera } from '@/platform/qrCamera';
import { readQrPicture } from '@/platform/qrPicture';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { headerIds } from '@/ui/headers/testIds';
import { Icon } from '@/ui/icons/Icon';
import { toast } from '@/ui/overlays/toast';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { CameraMarkerView } from '../parts/CameraMarkerView';
import { TypedCode } from '../parts/TypedCode';
import { toolIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    camera: { flex: 1, backgroundColor: '#000000' },
    header: { height: 55, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
    back: { position: 'absolute', left: 0, width: 60, height: 55, justifyContent: 'center', paddingLeft: 15 },
    title: { maxWidth: '65%', color: '#FFFFFF' },
    picture: {
      position: 'absolute',
      alignSelf: 'center',
      height: 46,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: 20,
      borderRadius: 23,
      backgroundColor: '#FFFFFF26',
    },
    pictureText: { fontSize: 15, fontWeight: '500', color: '#FFFFFF' },
  });

/** Hands over the first code and closes this page, even if another page has opened above it by then. */
function useAnswer(onResult: ((text: string) => void) | undefined): (text: string) => void {
  const navigation = useNavigation();
  const { key } = useRoute();
  // A ref and not a state, because it changes at once: a second code that arrives before the next
  // render is already dropped. It also outlasts renders, while the function returned below is made
  // anew in each.
  const isAnswered = useRef(false);
  return (text) => {
    if (isAnswered.current) return;
    isAnswered.current = true;
    onResult?.(text);
    // A plain pop would remove the topmost page. `source` names this route instead, and it counts
    // only together with the `target` of its own navigator. If `onResult` opened a details page,
    // the stack of home, scanner and details becomes home and details.
    navigation.dispatch({ ...StackActions.pop(), source: key, target: navigation.getState()?.key });
  };
}

/** Page that reads one QR code: with the camera, from a picture, or as typed text if there is no camera. */
export default function QRScannerView() {
  const { title, bottomDesc, onResult } = useRouteParams<'RQScanner'>();
  const styles = useStyle(createStyles);
  const $st = useStr();
  const navigation = useNavigation();
  const { top, bottom } = useSafeAreaInsets();
  // Nothing sets this back to true, so the typed form stays until the page is closed.
  const [hasCamera, setHasCamera] = useState(true);
  const answer = useAnswer(onResult);
  // Keeps the same function across renders, so the camera doesn't get a changed handler each time.
  const onUnavailable = useCallback(() => setHasCamera(false), []);

  const choosePicture = async () => {
    const text = await readQrPicture();
    // Three outcomes: a text is the answer, `null` tells the user that no code was found, and an
    // empty or undefined result passes without a word.
    if (text) answer(text);
    else if (text === null) toast($st('scan_no_code'));
  };

  if (!hasCamera) {
    return (
      <View testID={toolIds.scanner} style={[styles.page, { paddingTop: top }]}>
        <NavigationHeader title={title} />
        <TypedCode onText={answer} onPicture={choosePicture} />
      </View>
    );
  }
  // Header and picture button come after the cover, so they are drawn above its dark bands. The
  // insets keep them off the screen's edges: with 34 at the bottom, the button sits 82 points up.
  return (
    <View testID={toolIds.scanner} style={styles.camera}>
      <QrCamera onCode={answer} onUnavailable={onUnavailable} />
      <CameraMarkerView bottomDesc={bottomDesc ?? $st('scan_close_up')} />
      <View style={[styles.header, { marginTop: top }]}>
        <TouchableOpacity
          testID={headerIds.back}
          accessibilityLabel={$st('go_back')}
          style={styles.back}
          onPress={() => navigation.goBack()}
        >
          <Icon name="back" size={20} color="#FFFFFF" />
        </TouchableOpacity>
        <CenterTitleText fits isReadFirst text={title} style={styles.title} />
      </View>
      <TouchableOpacity
        testID={toolIds.scanPicture}
        style={[styles.picture, { bottom: bottom + 48 }]}
        onPress={choosePicture}
      >
        <Icon name="picture" size={20} color="#FFFFFF" />
        <Text style={styles.pictureText}>{$st('scan_picture')}</Text>
      </TouchableOpacity>
    </View>
  );
}
