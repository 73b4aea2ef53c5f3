/*
 * Draws the tile for one file and passes presses on to its owner; it holds no file and uploads
 * nothing itself. `FileUploadItem` decides whether the file counts as a picture, lays that picture
 * at the bottom, puts `Face` over it and the remove button on top. `Face` shows one state at a
 * time: loading goes before an error, and an error before the file. Each way to choose a file goes
 * through the same throttled handler.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Image, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Subject, throttleTime } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import type { Frame } from '@/ui/loading/frames';
import { Loop } from '@/ui/loading/Loop';
import { Text } from '@/ui/text/Text';
import { uploadIds } from './testIds';

/**
 * Both ends look the same, so the turn can start over without a visible jump.
 */
const TURN: readonly Frame[] = [{ rotate: '0deg' }, { rotate: '360deg' }];
const TURN_TIME = 1300;
/**
 * In milliseconds, as `throttleTime` takes it.
 */
const PRESS_PAUSE = 1000;

const createStyles = (theme: Theme) => {
  const center = { alignItems: 'center', justifyContent: 'center', gap: 8, padding: 12 } as const;
  return StyleSheet.create({
    tile: {
      height: 126,
      borderWidth: 1,
      borderStyle: 'dashed',
      borderColor: theme.zorvik,
      borderRadius: 12,
      overflow: 'hidden',
      backgroundColor: theme.c_FFF1EA_26282C,
    },
    failed: { borderColor: '#F04848' },
    face: { ...StyleSheet.absoluteFill, ...center },
    dark: { backgroundColor: 'rgba(0, 0, 0, 0.5)' },
    red: { backgroundColor: 'rgba(100, 20, 20, 0.2)' },
    tip: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: theme.accentSub },
    onDark: { color: '#FFFFFF' },
    error: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: theme.errorText },
    file: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 6 },
    fileName: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: theme.zorvik },
    button: { paddingVertical: 6, paddingHorizontal: 16, borderRadius: 16, borderWidth: 1, borderColor: theme.zorvik },
    buttonText: { fontSize: 13, lineHeight: 18, color: theme.zorvik },
    remove: { position: 'absolute', top: 5, right: 5 },
  });
};

/** Whether a file name or a MIME type is that of a PDF document. */
export const isPDFString = (text = ''): boolean => text.toLowerCase().endsWith('pdf');

/** Calls `act` at once for the first press. Presses within the next second call it once, at the end of that second. */
function useThrottled(act: () => void): () => void {
  // The initializer runs once, so every render pushes into the same subject and the pause outlasts
  // a render.
  const [presses] = useState(() => new Subject<void>());
  // Lets the one subscription call the `act` of the latest render, though the effect doesn't run
  // again when `act` changes.
  const actNow = useEffectEvent(act);
  useEffect(() => {
    // Presses at 0, 300 and 600 ms call `act` at 0 ms and once more at 1000 ms.
    const acting = presses
      .pipe(throttleTime(PRESS_PAUSE, undefined, { leading: true, trailing: true }))
      .subscribe(actNow);
    // This also drops a trailing call that is still waiting, so a tile that is gone can't call
    // `act` any more.
    return () => acting.unsubscribe();
  }, [presses]);
  return () => presses.next();
}

interface Props {
  /** Address of the file. */
  fileUrl?: string;
  /** MIME type or extension of the file. */
  fileType?: string;
  /**
   * Shown for documents only. If it is missing or empty, the address stands in.
   */
  fileName?: string;
  /**
   * While this is set, the error, the replace button and the remove button are all hidden.
   */
  isLoading?: boolean;
  /**
   * An empty text counts as no error.
   */
  errorMsg?: string;
  /** Lets the user choose a file, the first one or another. */
  onUpload: () => void;
  /**
   * The remove button doesn't depend on this callback; `disabledDelete` is what hides it.
   */
  onDelete?: () => void;
  disabledDelete?: boolean;
  uploadFileTip?: string;
  uploadTipStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

interface FaceProps extends Props {
  isImage: boolean;
}

function Face({ isImage, ...props }: FaceProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const upload = useThrottled(props.onUpload);
  // The passed styles come last in both arrays, so the failed and picture faces can override the
  // outlined look.
  const replace = (style?: StyleProp<ViewStyle>, textStyle?: StyleProp<TextStyle>): ReactNode => (
    <TouchableOpacity hitSlop={8} style={[styles.button, style]} onPress={upload}>
      <Text style={[styles.buttonText, textStyle]}>{$st('replace_img')}</Text>
    </TouchableOpacity>
  );
  // Checked first, so a file that is being sent can't be replaced from here, even if an old error
  // is still set.
  if (props.isLoading) {
    return (
      <View style={[styles.face, props.fileUrl !== undefined && styles.dark]}>
        <Loop frames={TURN} duration={TURN_TIME} steady>
          <Icon name="refresh" size={28} color={props.fileUrl ? '#FFFFFF' : theme.zorvik} />
        </Loop>
        <Text style={[styles.tip, props.fileUrl !== undefined && styles.onDark]}>{$st('uploading')}</Text>
      </View>
    );
  }
  // A picture stays visible below the message, so it gets a dark layer and white text; other tiles
  // get a red tint.
  if (props.errorMsg) {
    return (
      <View style={[styles.face, isImage ? styles.dark : styles.red]}>
        <Text role="alert" accessibilityLiveRegion="polite" style={[styles.error, isImage && styles.onDark]}>
          {props.errorMsg}
        </Text>
        {replace({ borderColor: '#D93A3A', backgroundColor: '#D93A3A' }, styles.onDark)}
      </View>
    );
  }
  // From here on there is neither loading nor an error. A picture needs no name, since it can be
  // seen behind the button.
  if (isImage)
    return <View style={[styles.face, styles.dark]}>{replace({ borderColor: '#FFFFFF' }, styles.onDark)}</View>;
  if (props.fileUrl) {
    return (
      <View style={styles.face}>
        <View style={styles.file}>
          <Icon name="document" size={20} color={theme.zorvik} />
          <Text numberOfLines={1} style={styles.fileName}>
            {props.fileName || props.fileUrl}
          </Text>
        </View>
        {replace()}
      </View>
    );
  }
  // Without an address the whole tile is the button, not just a part of it.
  return (
    <TouchableOpacity testID={uploadIds.upload} style={styles.face} onPress={upload}>
      <Icon name="upload" size={28} color={theme.zorvik} />
      <Text style={[styles.tip, props.uploadTipStyle]}>{props.uploadFileTip ?? $st('upload_doc_tips')}</Text>
    </TouchableOpacity>
  );
}

/** Place for one file: empty, uploading, failed or uploaded. */
export function FileUploadItem(props: Props) {
  const { fileUrl, fileType, isLoading, errorMsg, onDelete, disabledDelete } = props;
  const styles = useStyle(createStyles);
  const $st = useStr();
  const isImage = Boolean(fileUrl) && !isPDFString(fileType || fileUrl);
  // Later children lie over earlier ones, which keeps the remove button above the face and within
  // reach. The red border waits for the end of loading, just as the message does.
  return (
    <View style={[styles.tile, Boolean(errorMsg) && !isLoading && styles.failed, props.style]}>
      {isImage && <Image source={{ uri: fileUrl }} resizeMode="contain" style={StyleSheet.absoluteFill} />}
      <Face {...props} isImage={isImage} />
      {Boolean(fileUrl) && !disabledDelete && !isLoading && (
        <TouchableOpacity accessibilityLabel={$st('remove_file')} hitSlop={10} style={styles.remove} onPress={onDelete}>
          <Icon name="clearSolid" size={20} />
        </TouchableOpacity>
      )}
    </View>
  );
}
