import type { Question } from './faq/questions';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    FAQDetailsPage: {
      /** The question that these belong to. */
      routerName: string;
      subQuestions: readonly Question[];
    };
    CommunityGroup: {
      /** The page that led here, for reports. */
      from_app?: string;
    };
  }
}
