import type { Question } from './faq/questions';

declare module '@/core/navigation/routes' {
  interface RouteParams {
    SupportPage:
      | {
          /** The user may not get emails at the account's address, so support asks for another one. */
          isEmailLost?: boolean;
        }
      | undefined;
    FAQDetailsPage: {
      /** Question to which the questions on the page belong. */
      routerName: string;
      subQuestions: readonly Question[];
    };
    CommunityGroup: {
      /** Page that led here, for the reports. */
      from_app?: string;
    };
  }
}
