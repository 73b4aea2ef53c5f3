/*
 * Pairs route names with screens that load lazily; `useLeveragedCheck` walks this record and calls
 * `preload` on each entry ahead of time.
 */
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyQuiz = lazyScreenWith('leveragedQuiz');

export const screens = {
  leverageCoinExam: lazyQuiz(() => import('./screens/LeverageCoinExam')),
  leverageCoinExamFailed: lazyQuiz(() => import('./screens/LeverageCoinExamFailed')),
  leverageCoinExamSuccess: lazyQuiz(() => import('./screens/LeverageCoinExamSuccess')),
  MergeAnnounce: lazyScreenWith('leveragedTokens')(() => import('./screens/MergeAnnounce')),
};
