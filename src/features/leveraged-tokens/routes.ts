import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** By question: the place of the answer that was chosen. */
export type QuizAnswers = Readonly<Record<number, number>>;

declare module '@/core/navigation/routes' {
  interface RouteParams {
    leverageCoinExam: undefined;
    leverageCoinExamFailed: { answer: QuizAnswers };
    leverageCoinExamSuccess: undefined;
    MergeAnnounce: { symbol: SymbolRecord };
  }
}
