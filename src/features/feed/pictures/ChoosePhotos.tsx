/*
 * Shows the photos chosen for a new post in a row of tiles, with an extra tile for adding more.
 * The state lives in `usePhotos`; this component draws it and hands presses back to `pick`,
 * `sendAgain` and `remove`. The upload state of a photo decides what covers it: a spinner while it
 * loads, a button to try again after an error, otherwise nothing.
 */
import { Image, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/loading/Spinner';
import { Text } from '@/ui/text/Text';
import { feedIds } from '../testIds';
import { PhotoUploadType, type usePhotos } from './usePhotos';

/**
 * The row doesn't wrap: three tiles with two gaps take 3 × 100 + 2 × 10 = 320 points. `overflow:
 * 'hidden'` cuts the picture and the veil to the tile's round corners, since both fill the whole
 * tile.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    grid: { flexDirection: 'row', gap: 10, marginTop: 16 },
    tile: { width: 100, height: 100, borderRadius: 12, overflow: 'hidden', backgroundColor: theme.bgSub },
    add: {
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
      borderWidth: 1,
      borderStyle: 'dashed',
      borderColor: theme.secondary,
    },
    veil: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 4,
      backgroundColor: 'rgba(0, 0, 0, 0.55)',
    },
    text: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: theme.accentSub },
    onDark: { color: '#FFFFFF' },
    remove: { position: 'absolute', top: 4, right: 4 },
  });

interface Props {
  /**
   * The whole result of the hook, which the parent calls. That way the parent can use the same
   * photos when it sends the post.
   */
  of: ReturnType<typeof usePhotos>;
  /**
   * Largest number of photos. The tile for adding shows while there are fewer: with 3 allowed, it
   * goes at the third photo and returns once one is removed.
   */
  most: number;
}

/** Photos of a new post, each with the progress of its upload. */
export function ChoosePhotos({ of: { photos, pick, sendAgain, remove }, most }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Order matters within a tile, as later children lie on top. The remove button comes last, so it
  // can be pressed above the veil while a photo loads or after it failed. Photos are keyed by id,
  // so removing one doesn't mix up the others, while test ids follow the place and move up. Places
  // count from 0, so the label adds 1: the first of two photos is number 1 of 2.
  return (
    <View style={styles.grid}>
      {photos.map((photo, place) => (
        <View key={photo.id} testID={feedIds.photo(place)} style={styles.tile}>
          <Image
            accessibilityLabel={$st('feed_picture', { place: place + 1, count: photos.length })}
            source={{ uri: photo.file.uri }}
            style={StyleSheet.absoluteFill}
          />
          {photo.uploadType === PhotoUploadType.loading && (
            <View accessibilityLabel={$st('feed_photo_sending')} style={styles.veil}>
              <Spinner color="#FFFFFF" />
            </View>
          )}
          {photo.uploadType === PhotoUploadType.error && (
            <TouchableOpacity style={styles.veil} onPress={() => sendAgain(photo)}>
              <Icon name="refresh" size={22} color="#FFFFFF" />
              <Text style={[styles.text, styles.onDark]}>{$st('copy_post_upload_error')}</Text>
            </TouchableOpacity>
          )}
          <TouchableOpacity
            accessibilityLabel={$st('feed_photo_remove')}
            testID={feedIds.removePhoto(place)}
            hitSlop={8}
            style={styles.remove}
            onPress={() => remove(photo.id)}
          >
            <Icon name="clearSolid" size={20} color="#000000B0" />
          </TouchableOpacity>
        </View>
      ))}
      {photos.length < most && (
        <TouchableOpacity testID={feedIds.addPhoto} style={[styles.tile, styles.add]} onPress={pick}>
          <Icon name="camera" size={24} color={theme.accentSub} />
          <Text style={styles.text}>{$st('copy_post_add_text')}</Text>
        </TouchableOpacity>
      )}
    </View>
  );
}
