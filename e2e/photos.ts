/*
 * Makes a JPEG picture that carries a place in its Exif data, for tests that choose a photo. The
 * browser draws and encodes the picture, and `placeTaken` builds the data that is then put into
 * it.
 */
import type { Page } from '@playwright/test';

const GPS_BLOCK = 0x88_25;
const NORTH = 1;
const LATITUDE = 2;

/** Data that a camera writes beside a picture: a block that says "37° 46′ 30″ N". */
function placeTaken(): Buffer {
  // An entry is always 12 bytes. Its last four hold the value itself if it fits, as "N" does, or
  // else the offset where it is found.
  const entry = (tag: number, type: number, count: number, value: number) => {
    const bytes = Buffer.alloc(12);
    bytes.writeUInt16LE(tag, 0);
    bytes.writeUInt16LE(type, 2);
    bytes.writeUInt32LE(count, 4);
    bytes.writeUInt32LE(value, 8);
    return bytes;
  };
  const block = (...entries: Buffer[]) =>
    Buffer.concat([Buffer.from([entries.length, 0]), ...entries, Buffer.alloc(4)]);
  const numbers = Buffer.alloc(24);
  for (const [place, part] of [37, 1, 46, 1, 30, 1].entries()) numbers.writeUInt32LE(part, place * 4);
  // Offsets count from "II", after the 6 bytes of "Exif". The header takes 8 bytes and the first
  // block 2 + 12 + 4 = 18, so the second starts at 26. That one takes 2 + 24 + 4 = 30, so the
  // numbers start at 56. Another entry would shift both.
  const body = Buffer.concat([
    Buffer.from('Exif\0\0II*\0\b\0\0\0', 'latin1'),
    block(entry(GPS_BLOCK, 4, 1, 26)),
    block(entry(NORTH, 2, 2, 'N'.charCodeAt(0)), entry(LATITUDE, 5, 3, 56)),
    numbers,
  ]);
  // The length includes its own two bytes: 86 + 2 = 88. It is written as a single low byte, so the
  // body must stay below 254 bytes.
  return Buffer.concat([Buffer.from([0xff, 0xe1, 0, body.length + 2]), body]);
}

/** A photo that knows where it was taken, for a file chooser. */
export async function photoWithPlace(page: Page): Promise<{ name: string; mimeType: string; buffer: Buffer }> {
  const address = await page.evaluate(() => {
    const canvas = document.createElement('canvas');
    canvas.width = 480;
    canvas.height = 320;
    const pen = canvas.getContext('2d');
    if (!pen) throw new Error('no canvas');
    const sky = pen.createLinearGradient(0, 0, 0, 320);
    sky.addColorStop(0, '#FF8A4C');
    sky.addColorStop(1, '#42307D');
    pen.fillStyle = sky;
    pen.fillRect(0, 0, 480, 320);
    return canvas.toDataURL('image/jpeg');
  });
  const picture = Buffer.from(address.split(',')[1] ?? '', 'base64');
  // The first two bytes mark the start of a JPEG, and the block has to follow directly after them.
  const buffer = Buffer.concat([picture.subarray(0, 2), placeTaken(), picture.subarray(2)]);
  return { name: 'holiday.jpg', mimeType: 'image/jpeg', buffer };
}
