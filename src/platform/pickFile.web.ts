import type { PickedFile } from './pickFile';

export type { PickedFile };

const ACCEPTED = { image: 'image/*', doc: 'application/pdf,image/*' };

/** The browser's own dialog. The address that it gets is good for as long as the page is open. */
export const pickFile = (kind: 'image' | 'doc'): Promise<PickedFile | undefined> =>
  new Promise((resolve) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = ACCEPTED[kind];
    input.onchange = () => {
      const file = input.files?.[0];
      resolve(file && { uri: URL.createObjectURL(file), type: file.type, name: file.name });
    };
    input.oncancel = () => resolve(undefined);
    input.click();
  });

export async function readBytes(uri: string): Promise<Uint8Array> {
  const answer = await fetch(uri);
  return new Uint8Array(await answer.arrayBuffer());
}
