/*
 * Shows the first pictures of a post in a rounded frame and opens the viewer at the one that is
 * pressed. PostedPictures turns the names into addresses, measures the first picture and its own
 * width to choose the frame's height, and gives each Cell the whole list with its place. That
 * place is also the index in the viewer, so both must use the same array.
 */
import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { postedPicture } from '@/core/pictures/pictureAddress';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { feedIds } from '../testIds';
import { openPictures } from './PictureViewer';

const HIGHEST = 260;
/**
 * Height of the frame until both its width and the ratio of the first picture are known, and for
 * good if the size can't be read.
 */
const UNKNOWN_HEIGHT = 164;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    frame: { marginTop: 10, flexDirection: 'row', gap: 2, borderRadius: 12, overflow: 'hidden' },
    column: { flex: 1, gap: 2 },
    cell: { flex: 1, backgroundColor: theme.bgSub, alignItems: 'center', justifyContent: 'center' },
    picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
    failed: { padding: 12, fontSize: 12, lineHeight: 17, textAlign: 'center', color: theme.accentSub },
  });

interface CellProps {
  addresses: readonly string[];
  place: number;
}

function Cell({ addresses, place }: CellProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Set when the image fails to load. The cell then shows a text instead and can't be pressed.
  const [isMissing, setMissing] = useState(false);
  const uri = addresses[place];
  return (
    <TouchableOpacity
      accessibilityRole="imagebutton"
      accessibilityLabel={$st('feed_picture', { place: place + 1, count: addresses.length })}
      testID={feedIds.picture(place)}
      style={styles.cell}
      disabled={isMissing}
      onPress={() => openPictures(addresses, place)}
    >
      {isMissing ? (
        <Text style={styles.failed}>{$st('feed_picture_failed')}</Text>
      ) : (
        <Image source={{ uri }} resizeMode="cover" style={styles.picture} onError={() => setMissing(true)} />
      )}
    </TouchableOpacity>
  );
}

/** Height of a picture divided by its width; nothing until it is known. */
function useRatio(uri: string | undefined): number | undefined {
  const [ratio, setRatio] = useState<number>();
  useEffect(() => {
    // Cleared when the address changes or the component goes away, so a size that arrives late is
    // not taken for another picture. A width of 0 is also ignored, as the ratio divides by it.
    let isWanted = true;
    const take = (width: number, height: number) => isWanted && width > 0 && setRatio(height / width);
    if (uri) Image.getSize(uri, take, () => {});
    return () => {
      isWanted = false;
    };
  }, [uri]);
  return ratio;
}

/** Up to three pictures of a post, side by side. A press opens them large. */
export function PostedPictures({ names }: { names: readonly string[] }) {
  const styles = useStyle(createStyles);
  // Names without an address are dropped before the cut to three, so they don't take the place of
  // a picture that can be shown.
  const addresses = names.flatMap((name) => postedPicture(name.trim()) ?? []).slice(0, 3);
  const ratio = useRatio(addresses[0]);
  const [width, setWidth] = useState(0);
  // Stands after the hooks, since React needs the same hooks in the same order on each render.
  if (addresses.length === 0) return null;
  // With a width of 360, a ratio of 0.5 gives a height of 180, while 1.5 would give 540 and is
  // held at 260.
  const height = ratio && width ? Math.min(HIGHEST, width * ratio) : UNKNOWN_HEIGHT;
  // The first cell fills one side; the others share a column beside it. Their map starts again at
  // 0, hence place + 1.
  const cell = (place: number) => <Cell key={place} addresses={addresses} place={place} />;
  return (
    <View style={[styles.frame, { height }]} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      {cell(0)}
      {addresses.length > 1 && (
        <View style={styles.column}>{addresses.slice(1).map((_, place) => cell(place + 1))}</View>
      )}
    </View>
  );
}
