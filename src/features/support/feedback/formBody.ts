import { concatBytes, utf8ToBytes } from '@noble/hashes/utils.js';

const BOUNDARY = '9431149156168';

export const FORM_TYPE = `multipart/form-data; boundary=${BOUNDARY}`;

export interface FormFile {
  name: string;
  type: string;
  bytes: Uint8Array;
}

/** As browsers write them: a name can't end its line, or the quotes around it. */
const quoted = (name: string): string =>
  `"${name.replace(/["\r\n]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase().padStart(2, '0')}`)}"`;

const head = (name: string, more = ''): string =>
  `--${BOUNDARY}\r\nContent-Disposition: form-data; name=${quoted(name)}${more}\r\n\r\n`;

/**
 * A form with a file after its fields, as the stores of our services take it. Phones and browsers would choose a boundary
 * of their own, which the type that the request names wouldn't tell.
 */
export function formBody(fields: Readonly<Record<string, string>>, { name, type, bytes }: FormFile): Uint8Array {
  const texts = Object.entries(fields).map(([field, text]) => `${head(field)}${text}\r\n`);
  const file = head('file', `; filename=${quoted(name)}\r\nContent-Type: ${type.replace(/[\r\n]/g, '')}`);
  return concatBytes(utf8ToBytes(texts.join('') + file), bytes, utf8ToBytes(`\r\n--${BOUNDARY}--\r\n`));
}
