/**
 * Holds the ids of elements in the identity check, all under `identity.`; for kinds and options, a
 * function appends the key, so `document('passport')` gives `identity.document.passport`.
 */
export const identityIds = {
  banner: 'identity.banner',
  verify: 'identity.verify',
  number: 'identity.number',
  document: (kind: string) => `identity.document.${kind}`,
  next: 'identity.next',
  card: 'identity.card',
  start: 'identity.start',
  reason: 'identity.reason',
  progress: 'identity.progress',
  done: 'identity.done',
  /** Number of the current question in the questionnaire. */
  step: 'identity.step',
  option: (key: string) => `identity.option.${key}`,
  answer: 'identity.answer',
};
