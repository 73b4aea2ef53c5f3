/**
 * Adds the parameters of the coin's page to the typed routes.
 */
declare module '@/core/navigation/routes' {
  interface RouteParams {
    FMDetailPage: { coin: string };
  }
}

/**
 * Makes this a module, so that the block above extends the types of the routes instead of
 * declaring that module anew.
 */
export {};
