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
