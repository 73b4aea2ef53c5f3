import { isRecord } from '@/lib/common/isRecord';

function addressIn(text: string): string {
  try {
    const value: unknown = JSON.parse(text);
    return isRecord(value) && typeof value.address === 'string' ? value.address : text;
  } catch {
    return text;
  }
}

/** The address in a scanned code. Wallets write "coin:ADDRESS?amount=1" or a record. */
export function extractAddress(scanned: string): string {
  const text = addressIn(scanned);
  const colon = text.indexOf(':');
  return colon > 0 ? text.slice(colon + 1).replace(/\?.*/s, '') : text;
}
