/*
 * Lays a black full-screen layer over the app that shows one picture at a time from a list of
 * addresses. openPictures puts the component on a dialog layer and hands it an onClose that
 * destroys that layer; the close button and the back press both end there. Which picture is shown
 * and whether it is enlarged are the only state, and the image size, scrolling and counter text
 * are derived from them on each render.
 */
import { useState } from 'react';
import { Image, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useBackPress } from '@/core/navigation/hooks';
import { TouchableNoFeedBack } from '@/ui/buttons/TouchableNoFeedBack';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Level, showLayer } from '@/ui/overlays/RootLayer';
import { Text } from '@/ui/text/Text';

/**
 * Multiplies both sides of the window: in a window of 400 by 800 the enlarged image box is 1000 by
 * 2000.
 */
const LARGE = 2.5;

const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, backgroundColor: '#000000' },
  bar: { position: 'absolute', left: 0, right: 0, flexDirection: 'row', justifyContent: 'center', gap: 32 },
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#FFFFFF33',
  },
  count: { position: 'absolute', left: 0, right: 0, textAlign: 'center', fontSize: 13, color: '#FFFFFF' },
});

interface Props {
  addresses: readonly string[];
  first: number;
  onClose: () => void;
}

function PictureViewer({ addresses, first, onClose }: Props) {
  const $st = useStr();
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // Counts from 0, while the counter text adds 1. The prop gives just the starting value, so a
  // later change of it doesn't turn the page.
  const [place, setPlace] = useState(first);
  const [isLarge, setLarge] = useState(false);
  useBackPress(() => {
    onClose();
    return true;
  });
  // Goes round at both ends. With three pictures, a step of -1 from 0 gives (0 - 1 + 3) % 3 = 2,
  // and a step of 1 from 2 gives 6 % 3 = 0. Without the added length the first case would be -1,
  // which is no index. The buttons that call it are shown from two pictures on, so the length is
  // not 0 here.
  const turn = (step: number) => {
    setLarge(false);
    setPlace((place + step + addresses.length) % addresses.length);
  };
  // At 1 the image box is exactly as large as the window, so both scroll views are switched off;
  // they are needed once the box is larger.
  const scale = isLarge ? LARGE : 1;
  const count = $st('feed_picture', { place: place + 1, count: addresses.length });
  return (
    <View role="dialog" accessibilityLabel={count} style={styles.screen}>
      <ScrollView scrollEnabled={isLarge} maximumZoomScale={4} centerContent>
        <ScrollView horizontal scrollEnabled={isLarge}>
          <TouchableNoFeedBack onPress={() => setLarge(!isLarge)}>
            <Image
              accessibilityLabel={count}
              source={{ uri: addresses[place] }}
              resizeMode="contain"
              style={{ width: width * scale, height: height * scale }}
            />
          </TouchableNoFeedBack>
        </ScrollView>
      </ScrollView>
      {addresses.length > 1 && <Text style={[styles.count, { top: top + 16 }]}>{count}</Text>}
      <View style={[styles.bar, { bottom: bottom + 20 }]}>
        {addresses.length > 1 && (
          <TouchableOpacity
            accessibilityLabel={$st('feed_picture_before')}
            style={styles.button}
            onPress={() => turn(-1)}
          >
            <Icon name="chevronLeft" size={22} color="#FFFFFF" />
          </TouchableOpacity>
        )}
        <TouchableOpacity accessibilityLabel={$st('close_page')} style={styles.button} onPress={onClose}>
          <Icon name="close" size={22} color="#FFFFFF" />
        </TouchableOpacity>
        {addresses.length > 1 && (
          <TouchableOpacity accessibilityLabel={$st('feed_picture_next')} style={styles.button} onPress={() => turn(1)}>
            <Icon name="chevronRight" size={22} color="#FFFFFF" />
          </TouchableOpacity>
        )}
      </View>
    </View>
  );
}

/** Shows pictures over the whole app. A tap on a picture makes it larger. */
export function openPictures(addresses: readonly string[], first: number): void {
  // The arrow function reads layer when the viewer closes, by which time showLayer has returned
  // and the constant is set.
  const layer = showLayer(<PictureViewer addresses={addresses} first={first} onClose={() => layer.destroy()} />, {
    level: Level.dialog,
  });
}
