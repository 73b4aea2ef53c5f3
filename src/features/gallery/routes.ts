declare module '@/core/navigation/routes' {
  interface RouteParams {
    /** Without `gallery` the list of developer pages, with an empty one the gallery's list, else that entry. */
    DevPage: { gallery?: string; theme?: string } | undefined;
  }
}

export {};
