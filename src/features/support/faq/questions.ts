import { flag, listOf, mapOf, oneOf, type Reader, recordOf, text } from '@/lib/common/readers';

export interface Question {
  /** By which the app finds one that it needs itself. */
  key?: string;
  title: string;
  openType: 'subQuestions' | 'webview' | 'app' | 'outsideLink';
  /** An address, or the name of a screen. */
  answer?: string;
  /** What people are told before they leave the app. */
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

/** Sections by language. */
export const readFaqFile = mapOf(listOf(readSection));
type FaqFile = NonNullable<ReturnType<typeof readFaqFile>>;

/** What leads nowhere stays out. */
function questionsFor(isSignedIn: boolean, questions: readonly Question[]): Question[] {
  return questions
    .filter(({ needLogin }) => isSignedIn || !needLogin)
    .map((question) =>
      question.subQuestions ? { ...question, subQuestions: questionsFor(isSignedIn, question.subQuestions) } : question,
    )
    .filter(({ answer, subQuestions }) => answer || subQuestions?.length);
}

/** In somebody's language, or in English. */
const sectionsIn = (file: FaqFile, locale: string): readonly Section[] => file[locale] ?? file.en ?? file.zhCN ?? [];

/** The last one counts. */
export function answerOf(file: FaqFile, locale: string, key: string): string | undefined {
  const withInner = (questions: readonly Question[]): Question[] =>
    questions.flatMap((question) => [question, ...withInner(question.subQuestions ?? [])]);
  return sectionsIn(file, locale)
    .flatMap(({ data }) => withInner(data))
    .findLast((question) => question.key === key)?.answer;
}

/** What somebody may see. */
export function sectionsFor(file: FaqFile, locale: string, isSignedIn: boolean): Section[] {
  return sectionsIn(file, locale)
    .filter(({ needLogin }) => isSignedIn || !needLogin)
    .map((section) => ({ ...section, data: questionsFor(isSignedIn, section.data) }))
    .filter(({ data }) => data.length > 0);
}
