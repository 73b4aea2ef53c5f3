export const leveragedIds = {
  /** Link to an article. */
  article: 'leveraged-article',
  knowsRisk: 'leveraged-knows-risk',
  startQuiz: 'leveraged-start-quiz',
  /** Answer of the quiz, by its question and its place among the answers, both counted from 0. */
  answer: (question: number, answer: number) => `leveraged-answer-${question}-${answer}`,
  submit: 'leveraged-submit',
  again: 'leveraged-again',
  done: 'leveraged-done',
  replace: 'leveraged-replace',
  quota: 'leveraged-quota',
  information: 'leveraged-information',
  merge: 'leveraged-merge',
  announcement: 'leveraged-announcement',
  closeMerge: 'leveraged-close-merge',
};
