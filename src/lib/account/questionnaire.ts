import { named } from '../common/named';
import { flag, listOf, oneOf, type ReadBy, recordOf, text } from '../common/readers';
import { QUESTIONNAIRE_STATES } from './wireIdentity';

/** States of the questionnaire about the origin of the user's money. */
export const QuestionnaireStatus = named(...QUESTIONNAIRE_STATES);
export type QuestionnaireStatus = keyof typeof QuestionnaireStatus;

export const QuestionType = named('dropDownRadio', 'radio', 'attachment', 'check', 'text');
export type QuestionType = keyof typeof QuestionType;

const pair = recordOf({ key: text, value: text }, 'key', 'value');

export const readQuestionnaireStatus = oneOf(Object.values(QuestionnaireStatus));

export const readQuestions = listOf(
  recordOf(
    {
      type: oneOf(Object.values(QuestionType)),
      /** `key` names the answer. `value` is the question itself, or the key of its text. */
      question: pair,
      options: listOf(pair),
      required: flag,
    },
    'type',
    'question',
  ),
);
export type Question = NonNullable<ReadBy<typeof readQuestions>>[number];
