/** Only browsers run the app several times at once. */
export const holdLock = (_name: string) => () => {};
export const isHeldByOtherTab = async (_name: string) => false;
export const exclusively = <T>(_name: string, change: () => Promise<T>): Promise<T> => change();
