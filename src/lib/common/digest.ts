import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

/** What some services compare. It hides little: it is treated like the text itself. */
export const digestOf = (text: string): string => bytesToHex(md5(utf8ToBytes(text)));
