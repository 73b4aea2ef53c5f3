/** Does something while no other tab of the browser does what has the same name. A phone has no tabs. */
export const betweenTabs = <T>(_name: string, work: () => Promise<T>): Promise<T> => work();
