import { Directory, File, Paths } from 'expo-file-system';

/** Where the phone's pickers put a copy of everything that people choose. Nobody else empties them. */
const PICKERS = ['DocumentPicker', 'ImagePicker'];

function remove(entry: File | Directory): void {
  try {
    if (entry.exists) entry.delete();
  } catch {
    // The next sign-out tries again.
  }
}

/** Deletes the app's copy of a file that was picked: people keep their own. */
export function deletePickedFile(uri: string): void {
  const copy = new File(uri);
  if (PICKERS.includes(copy.parentDirectory.name)) remove(copy);
}

/** Deletes the app's copies of all picked files: bank statements and identity cards are among them. */
export function deletePickedFiles(): void {
  for (const name of PICKERS) remove(new Directory(Paths.cache, name));
}
