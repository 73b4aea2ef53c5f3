export const readStartQuery = async (): Promise<string> => location.search.slice(1);

/** A reload would follow it again. */
export const forgetStartQuery = (): void => history.replaceState(history.state, '', location.pathname);
