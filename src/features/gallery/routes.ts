declare module '@/core/navigation/routes' {
  interface RouteParams {
    DeveloperPages:
      | {
          /** Name of the entry to open. An empty text opens the gallery's list. */
          gallery?: string;
          /** Opens the list of reported events. Without `gallery` and `reports`, the list of developer pages opens. */
          reports?: boolean;
          theme?: string;
        }
      | undefined;
  }
}

export {};
