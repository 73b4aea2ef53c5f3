import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

/** MD5 hash of a text, which some services compare. It hides little: treat it like the text itself. */
export const digestOf = (text: string): string => bytesToHex(md5(utf8ToBytes(text)));
