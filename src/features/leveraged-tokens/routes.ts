import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/** Place of the chosen answer, by the place of its question. */
export type QuizAnswers = Readonly<Record<number, number>>;

declare module '@/core/navigation/routes' {
  interface RouteParams {
    leverageCoinExam: undefined;
    leverageCoinExamFailed: { answer: QuizAnswers };
    leverageCoinExamSuccess: undefined;
    MergeAnnounce: { symbol: SymbolRecord };
  }
}
