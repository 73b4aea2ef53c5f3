/*
 * Runs the deletion of picked files against a pretend disk: a list of paths that the mocked file
 * system reads and shortens. What is left in the list shows what was deleted.
 */
import { deletePickedFile, deletePickedFiles } from './pickedFiles';

const PHOTO = '/photos/own.jpg';
const LOG = '/cache/logs/today.txt';
let mockFiles: string[];

jest.mock('expo-file-system', () => {
  // Serves as both `File` and `Directory`: an entry is just a path, and a folder exists as long as
  // some file lies in it.
  class Entry {
    readonly uri: string;
    constructor(...parts: (string | { uri: string })[]) {
      this.uri = parts.map((part) => (typeof part === 'string' ? part : part.uri)).join('/');
    }
    get name() {
      return this.uri.split('/').at(-1);
    }
    get parentDirectory() {
      return new Entry(this.uri.split('/').slice(0, -1).join('/'));
    }
    private get inside() {
      // The added slashes make a file match itself and its folders, but not a folder whose name
      // merely begins the same: "/cache/logs" holds "/cache/logs/today.txt", "/cache/log" doesn't.
      return mockFiles.filter((file) => `${file}/`.startsWith(`${this.uri}/`));
    }
    get exists() {
      return this.inside.length > 0;
    }
    delete() {
      if (!this.exists) throw new Error('There is nothing');
      mockFiles = mockFiles.filter((file) => !this.inside.includes(file));
    }
  }
  return { File: Entry, Directory: Entry, Paths: { cache: { uri: '/cache' } } };
});

it('deletes copies of what was picked, one or all, and nothing else', () => {
  const [statement, license, check] = ['DocumentPicker/1.pdf', 'ImagePicker/2.jpg', 'ImageManipulator/3.jpg'].map(
    (name) => `/cache/${name}`,
  ) as [string, string, string];
  mockFiles = [PHOTO, LOG, statement, license, check];
  // The second round finds the statement gone already, and the photo's folder, "photos", isn't one
  // of the pickers'.
  for (const uri of [statement, statement, PHOTO]) deletePickedFile(uri);
  expect(mockFiles).toEqual([PHOTO, LOG, license, check]);
  deletePickedFiles();
  // Again with the folders gone: `delete` would throw here, so existence has to be checked first.
  deletePickedFiles();
  expect(mockFiles).toEqual([PHOTO, LOG]);
});
