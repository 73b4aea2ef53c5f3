import { flag, listOf, mapOf, oneOf, type Reader, recordOf, text } from '@/lib/common/readers';

export interface Question {
  /** Key of a question whose answer the app itself links to. */
  key?: string;
  title: string;
  openType: 'subQuestions' | 'webview' | 'app' | 'outsideLink';
  /** Answer: an address, or the name of a screen. */
  answer?: string;
  /** Text that the user reads before the answer opens outside the app. */
  desc?: string;
  needLogin?: boolean;
  subQuestions?: Question[];
}

export interface Section {
  title?: string;
  needLogin?: boolean;
  data: Question[];
}

const OPEN_TYPES = ['subQuestions', 'webview', 'app', 'outsideLink'] as const;

const readQuestion: Reader<Question> = (value) =>
  recordOf(
    {
      key: text,
      title: text,
      openType: oneOf(OPEN_TYPES),
      answer: text,
      desc: text,
      needLogin: flag,
      subQuestions: listOf(readQuestion),
    },
    'title',
    'openType',
  )(value);

const readSection: Reader<Section> = recordOf({ title: text, needLogin: flag, data: listOf(readQuestion) }, 'data');

/** Reads the file of questions: sections by language. */
export const readFaqFile = mapOf(listOf(readSection));
type FaqFile = NonNullable<ReturnType<typeof readFaqFile>>;

/** Questions that the user may see, without those that have no answer. */
function questionsFor(isSignedIn: boolean, questions: readonly Question[]): Question[] {
  return questions
    .filter(({ needLogin }) => isSignedIn || !needLogin)
    .map((question) =>
      question.subQuestions ? { ...question, subQuestions: questionsFor(isSignedIn, question.subQuestions) } : question,
    )
    .filter(({ answer, subQuestions }) => answer || subQuestions?.length);
}

/** Sections in the user's language, or in English. The file writes "zhCN" for "zh-CN". */
const sectionsIn = (file: FaqFile, locale: string): readonly Section[] =>
  file[locale.replace('-', '')] ?? file.en ?? file.zhCN ?? [];

/** Answer to the question with a key. If several have that key, the last one counts. */
export function answerOf(file: FaqFile, locale: string, key: string): string | undefined {
  const withInner = (questions: readonly Question[]): Question[] =>
    questions.flatMap((question) => [question, ...withInner(question.subQuestions ?? [])]);
  return sectionsIn(file, locale)
    .flatMap(({ data }) => withInner(data))
    .findLast((question) => question.key === key)?.answer;
}

/** Sections and questions that the user may see. */
export function sectionsFor(file: FaqFile, locale: string, isSignedIn: boolean): Section[] {
  return sectionsIn(file, locale)
    .filter(({ needLogin }) => isSignedIn || !needLogin)
    .map((section) => ({ ...section, data: questionsFor(isSignedIn, section.data) }))
    .filter(({ data }) => data.length > 0);
}
