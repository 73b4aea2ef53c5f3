/*
 * Shows a tile for each attached file, and an empty one while there is room for more. A press goes
 * to `choose`, which opens a sheet with two kinds of file or, for photos only, skips it;
 * `pickAndSend` then hands the picked file to `useUploads`. That hook owns the list, and its
 * changes come back as tiles and through `getFileUrlList`. An `id` carried along this path makes
 * the new file replace that entry.
 */
import { useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { pickFile } from '@/platform/pickFile';
import { toastError } from '@/ui/overlays/toast';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { FileUploadItem } from './FileUploadItem';
import { UploadTypeOption } from './UploadTypeOption';
import { type UploadedFile, useUploads } from './useUploads';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { gap: 16 },
    choices: { gap: 8 },
    desc: { marginBottom: 8, fontSize: 12, lineHeight: 17, textAlign: 'center', color: theme.accentSub },
    tip: { marginTop: 4, fontSize: 10, lineHeight: 14, textAlign: 'center', color: theme.zorvik },
  });

interface Props {
  /** Most files that the user can attach. */
  selectionLimit: number;
  /** Called with the list after each change. Files that were uploaded have an `apiUrl`. */
  getFileUrlList: (list: UploadedFile[]) => void;
  /** The list that `getFileUrlList` got last, to go on with it. */
  initFileUrlList?: readonly UploadedFile[];
  uploadFileTip?: string;
  /** Allows only pictures from the photo library. */
  photosOnly?: boolean;
  /** Least size of a file in bytes. Smaller pictures can't be read. */
  leastBytes?: number;
  style?: StyleProp<ViewStyle>;
}

/** Lets the user attach documents and pictures, and uploads them to the exchange. */
export function FileUploadPicker({ selectionLimit, getFileUrlList, initFileUrlList = [], ...props }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { open } = useSheetWithUI();
  // A ref changes at once and without a render, so a second press sees it even before the sheet is
  // drawn.
  const isOpen = useRef(false);
  const { list, send, remove } = useUploads(initFileUrlList, getFileUrlList, props.leastBytes);

  // Sends nothing if the pick gives no file. `toastError` handles a failed pick only; a failed
  // upload ends up as the `errorMsg` of its entry.
  const pickAndSend = (kind: 'doc' | 'image', id?: number) =>
    pickFile(kind).then((file) => file && send(file, id), toastError);
  const choose = (id?: number) => {
    if (props.photosOnly) {
      void pickAndSend('image', id);
      return;
    }
    // Each tile throttles just its own presses, so without this check two tiles could open two
    // sheets.
    if (isOpen.current) return;
    isOpen.current = true;
    // Dismissing the sheet and picking a kind both go through here. If the flag stayed true, later
    // presses would open nothing.
    const close = (sheet: { onClose: () => void }) => {
      isOpen.current = false;
      sheet.onClose();
    };
    open({
      title: $st('upload_sheet_title'),
      onClose: close,
      getContent: (sheet) => {
        // The closure keeps the `id` of the pressed tile, so the file still reaches the right
        // entry after the sheet has closed.
        const pick = (kind: 'doc' | 'image') => () => {
          close(sheet);
          void pickAndSend(kind, id);
        };
        return (
          <View style={styles.choices}>
            <Text style={styles.desc}>{$st('upload_sheet_desc')}</Text>
            <UploadTypeOption
              type="doc"
              title={$st('upload_doc_title')}
              desc={$st('upload_doc_desc')}
              onPress={pick('doc')}
            />
            <UploadTypeOption
              type="image"
              title={$st('upload_image_title')}
              desc={$st('upload_image_desc')}
              onPress={pick('image')}
            />
            <Text style={styles.tip}>{$st('upload_sheet_tip')}</Text>
          </View>
        );
      },
    });
  };

  // Entries count towards the limit while they upload and after they fail. With a limit of 1, the
  // empty tile goes away with the first file and returns when that file is removed.
  return (
    <View style={[styles.list, props.style]}>
      {list.map(({ id, file, isLoading, errorMsg }) => (
        <FileUploadItem
          key={id}
          fileUrl={file.uri}
          fileType={file.type}
          fileName={file.name}
          isLoading={isLoading}
          errorMsg={errorMsg}
          onUpload={() => choose(id)}
          onDelete={() => remove(id)}
        />
      ))}
      {list.length < selectionLimit && (
        <FileUploadItem key="empty" uploadFileTip={props.uploadFileTip} onUpload={() => choose()} />
      )}
    </View>
  );
}
