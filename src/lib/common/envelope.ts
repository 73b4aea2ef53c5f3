import { ErrorGenerate, UNREADABLE_ANSWER } from './failure';
import { isRecord } from './isRecord';

/** Answers the body of an answer, or throws when the body is a refusal. */
export function accepted(body: unknown, url: string): unknown {
  if (isRecord(body) && 'code' in body && body.code !== 0) throw ErrorGenerate.envelopeError(body, url);
  return body;
}

/** The `data` in the envelope of an answer, or the whole body of a plain file. */
export function payload(body: unknown, url: string): unknown {
  if (!body) {
    const text = JSON.stringify(body) ?? String(body);
    throw ErrorGenerate.generateError(UNREADABLE_ANSWER, `formatter code message error: \n${text}`, { url });
  }
  if (!isRecord(body)) throw ErrorGenerate.generateError(UNREADABLE_ANSWER, 'The answer is no record', { url });
  if ('code' in body) return accepted(body, url) && body.data;
  if ('status' in body) {
    if (body.status !== 0) throw ErrorGenerate.envelopeError(body, url);
    return body.data;
  }
  return body.data || body;
}

/**
 * The `data` of an answer to a change that makes something, or an empty record: code 0 proves the change, whatever else
 * is missing. An answer without a code proves it only by the `id` field that it names.
 */
export function taken(body: unknown, url: string, id: string): Record<string, unknown> {
  const data = payload(body, url);
  const record = isRecord(data) ? data : {};
  const hasCode = isRecord(body) && ('code' in body || 'status' in body);
  if (!hasCode && !record[id]) throw ErrorGenerate.generateError(UNREADABLE_ANSWER, 'The answer says nothing', { url });
  return record;
}
