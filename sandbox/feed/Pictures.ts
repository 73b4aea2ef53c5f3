import { randomBytes } from 'node:crypto';

export interface Picture {
  readonly type: string;
  readonly bytes: Buffer;
}

interface Place {
  readonly owner: string;
  readonly type: string;
  readonly size: number;
}

/** Extension and first bytes of each type of file. A file that begins with other bytes than its type is refused. */
const BEGINNINGS: Readonly<Record<string, readonly [extension: string, begins: RegExp]>> = {
  'image/jpeg': ['jpg', /^\xff\xd8\xff/],
  'image/png': ['png', /^\x89PNG\r\n/],
  'image/webp': ['webp', /^RIFF....WEBP/s],
};
const LARGEST = 10 * 1024 * 1024;

/** Pictures that people show. A place is given out first, and the bytes are put there. */
export class Pictures {
  private readonly places = new Map<string, Place>();
  private readonly kept = new Map<string, Picture & { readonly owner: string }>();

  /**
   * Reserves a place for a picture. Returns the name that the picture will have, or nothing for a type or size that
   * isn't accepted.
   */
  giveOut(owner: string, type: string, size: number): string | undefined {
    const [extension] = BEGINNINGS[type] ?? [];
    if (!extension || !(size > 0) || size > LARGEST) return undefined;
    const name = `${randomBytes(12).toString('hex')}.${extension}`;
    this.places.set(name, { owner, type, size });
    return name;
  }

  put(name: string, type: string, bytes: Buffer): boolean {
    const place = this.places.get(name);
    const begins = BEGINNINGS[type]?.[1].test(bytes.subarray(0, 16).toString('latin1'));
    if (place?.type !== type || place.size !== bytes.length || !begins) return false;
    this.places.delete(name);
    this.kept.set(name, { owner: place.owner, type, bytes });
    return true;
  }

  get(name: string): Picture | undefined {
    return this.kept.get(name);
  }

  isOf(owner: string, name: string): boolean {
    return this.kept.get(name)?.owner === owner;
  }
}
