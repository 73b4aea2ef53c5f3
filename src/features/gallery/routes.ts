declare module '@/core/navigation/routes' {
  interface RouteParams {
    DeveloperPages:
      | {
          /** Empty for the gallery's list, else the name of an entry. */
          gallery?: string;
          /** The events that were reported. Without either, the list of developer pages. */
          reports?: boolean;
          theme?: string;
        }
      | undefined;
  }
}

export {};
