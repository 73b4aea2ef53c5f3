import { Directory, File, Paths } from 'expo-file-system';

const KEEP = 30 * 24 * 60 * 60 * 1000;
const folder = () => new Directory(Paths.cache, 'logs');

/** Makes the log folder, also where a file of its name stands in the way, and deletes what is older than 30 days. */
export function openLogFolder(now = Date.now()): void {
  const inTheWay = new File(Paths.cache, 'logs');
  if (inTheWay.exists) inTheWay.delete();
  const logs = folder();
  if (!logs.exists) logs.create();
  for (const entry of logs.list()) {
    if (entry instanceof File && entry.modificationTime && now - entry.modificationTime > KEEP) entry.delete();
  }
}

export const appendLog = (name: string, text: string): void => new File(folder(), name).write(text, { append: true });

export const readLog = (name: string): string => {
  const file = new File(folder(), name);
  return file.exists ? file.textSync() : '';
};
