import type { Question } from './faq/questions';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    SupportPage:
      | {
          /** The user may not get what is sent to the account's address: support answers to another one. */
          isEmailLost?: boolean;
        }
      | undefined;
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
