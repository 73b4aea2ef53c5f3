import { concatBytes, utf8ToBytes } from '@noble/hashes/utils.js';

const BOUNDARY = '9431149156168';

export const FORM_TYPE = `multipart/form-data; boundary=${BOUNDARY}`;

export interface FormFile {
  name: string;
  type: string;
  bytes: Uint8Array;
}

/** File name in quotes, written as browsers do it: no character of the name can end its line or the quotes. */
const quoted = (name: string): string =>
  `"${name.replace(/["\r\n]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase().padStart(2, '0')}`)}"`;

const head = (name: string, more = ''): string =>
  `--${BOUNDARY}\r\nContent-Disposition: form-data; name=${quoted(name)}${more}\r\n\r\n`;

/**
 * Body of a form with a file after its fields, as the stores of our services need it. It isn't left to phones and
 * browsers: they choose a boundary of their own, which the request's content type wouldn't name.
 */
export function formBody(fields: Readonly<Record<string, string>>, { name, type, bytes }: FormFile): Uint8Array {
  const texts = Object.entries(fields).map(([field, text]) => `${head(field)}${text}\r\n`);
  const file = head('file', `; filename=${quoted(name)}\r\nContent-Type: ${type.replace(/[\r\n]/g, '')}`);
  return concatBytes(utf8ToBytes(texts.join('') + file), bytes, utf8ToBytes(`\r\n--${BOUNDARY}--\r\n`));
}
