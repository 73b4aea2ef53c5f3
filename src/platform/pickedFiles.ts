import { Directory, File, Paths } from 'expo-file-system';

/** Folders where the phone puts a copy of every chosen file and redrawn picture. Nobody else empties them. */
const FOLDERS = ['DocumentPicker', 'ImagePicker', 'ImageManipulator'];

function remove(entry: File | Directory): void {
  try {
    if (entry.exists) entry.delete();
  } catch {
    // A file that can't be deleted now is tried again at the next sign-out.
  }
}

/** Deletes the app's copy of a chosen file. The user keeps the original. */
export function deletePickedFile(uri: string): void {
  const copy = new File(uri);
  if (FOLDERS.includes(copy.parentDirectory.name)) remove(copy);
}

/** Deletes the app's copies of all chosen files: bank statements and identity cards are among them. */
export function deletePickedFiles(): void {
  for (const name of FOLDERS) remove(new Directory(Paths.cache, name));
}
